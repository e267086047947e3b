import { Directive, inject } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';

/** A back button that always opens the parent page, whichever page was open before. */
@Directive({ selector: '[forceBack]', host: { '(click)': 'goBack($event)' } })
export class ForceBackDirective {
  private readonly router = inject(RouterService);

  protected goBack(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    void this.router.back(true);
  }
}
