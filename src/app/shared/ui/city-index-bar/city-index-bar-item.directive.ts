import { Directive } from '@angular/core';
import type { CityIndexItem } from './city-groups';

/** Marks the template that draws the rows of a city list. */
@Directive({ selector: '[cityIndexBarItem]' })
export class CityIndexBarItemDirective {
  static ngTemplateContextGuard(
    _directive: CityIndexBarItemDirective,
    _context: unknown,
  ): _context is { $implicit: CityIndexItem } {
    return true;
  }
}
