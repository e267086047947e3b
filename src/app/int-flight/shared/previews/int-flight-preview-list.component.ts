/*
 * Stacks one detail preview per chosen flight in a scrolling area under a common heading. The
 * previews get their trip index from their position in the list, and more than one flight counts
 * as a round trip.
 */
import { Component, input } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { IntFlightOffer } from '../../search-records';
import { IntFlightDetailPreviewComponent } from './int-flight-detail-preview.component';

/** Modal with the details of all chosen flights. */
@Component({
  selector: 'app-int-flight-preview-list',
  imports: [IntFlightDetailPreviewComponent, SheetHeadComponent],
  template: `
    <app-sheet-head text="航班详情" (leave)="close()" />
    <div class="offers" tabindex="0" role="region" aria-label="航班详情">
      @for (flight of flights(); track $index) {
        <app-int-flight-detail-preview
          [flight]="flight"
          [tripIndex]="$index"
          [isRoundTrip]="flights().length > 1"
        />
      }
    </div>
  `,
  styles: `
    .offers {
      overflow-y: auto;
      max-height: 70vh;
      padding: 4px 16px calc(20px + var(--mvr-safe-bottom));
    }
    app-int-flight-detail-preview + app-int-flight-detail-preview {
      margin-top: 16px;
      padding-top: 16px;
      border-top: 1px solid var(--mvr-line);
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class IntFlightPreviewListComponent {
  /**
   * The outbound flight must come first, since the position becomes tripIndex: two flights get 0
   * and 1. With the default empty list, only the heading and an empty area appear.
   */
  readonly flights = input<readonly IntFlightOffer[]>([]);
  protected readonly close = injectCloseWindow();
}
