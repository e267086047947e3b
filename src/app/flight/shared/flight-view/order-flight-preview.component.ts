/*
 * Lists the flights of an order in a preview window and derives the kind of trip from their
 * number. With two flights, the heading says 往返 and the flights get the indexes 0 and 1, hence the
 * tags 去程 and 返程.
 */
import { Component, input } from '@angular/core';
import type { FlightOrderRoute } from '../order-records';
import { OrderFlightDetailComponent } from './order-flight-detail.component';
import { PreviewWindowComponent } from './preview-window.component';

/** A window with the flights of an order. */
@Component({
  selector: 'app-order-flight-preview',
  imports: [OrderFlightDetailComponent, PreviewWindowComponent],
  template: `
    <app-preview-window [title]="title()" [count]="flights().length" [backdropDismiss]="backdropDismiss()">
      @for (flight of flights(); track $index) {
        <app-order-flight-detail [flight]="flight" [index]="$index" [isRoundTrip]="flights().length > 1" />
      }
    </app-preview-window>
  `,
})
export class OrderFlightPreviewComponent {
  readonly flights = input<readonly FlightOrderRoute[]>([]);
  readonly title = input<string>();
  /**
   * If false, neither a tap on the content nor one beside the window closes it.
   */
  readonly backdropDismiss = input(true);
}
