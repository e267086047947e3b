import { Directive, inject } from '@angular/core';
import { RouterService } from '@app/core/navigation/router.service';

/** A back button that leads to the parent page, whatever the stack holds. */
@Directive({ selector: '[forceBack]', host: { '(click)': 'goBack($event)' } })
export class ForceBackDirective {
  private readonly router = inject(RouterService);

  protected goBack(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    void this.router.back(true);
  }
}
