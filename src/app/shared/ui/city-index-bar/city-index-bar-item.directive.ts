import { Directive } from '@angular/core';
import type { CityIndexItem } from './city-groups';

/** Marks the template for the rows of `CityIndexBarComponent`. */
@Directive({ selector: '[cityIndexBarItem]' })
export class CityIndexBarItemDirective {
  static ngTemplateContextGuard(
    _directive: CityIndexBarItemDirective,
    _context: unknown,
  ): _context is { $implicit: CityIndexItem } {
    return true;
  }
}
