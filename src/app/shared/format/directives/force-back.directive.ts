// The app doesn't use this file, but code outside this repository may import it.

import { Directive, inject } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';

/** Makes an element a back button that opens the parent page, even if the user came from another page. */
@Directive({ selector: '[forceBack]', host: { '(click)': 'goBack($event)' } })
export class ForceBackDirective {
  private readonly router = inject(RouterService);

  protected goBack(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    void this.router.back(true);
  }
}
