import { Component, input } from '@angular/core';
import { FlightDetailComponent } from './flight-detail.component';
import type { FlightInfo } from '../flight-records';
import { PreviewWindowComponent } from './preview-window.component';

/**
 * A window with the flights that the user has chosen, before they are ordered. If the second flight of a
 * round trip isn't chosen yet, an empty record stands for it.
 */
@Component({
  selector: 'app-flight-preview',
  imports: [FlightDetailComponent, PreviewWindowComponent],
  template: `
    <app-preview-window [title]="title()" [count]="flights().length" [backdropDismiss]="backdropDismiss()">
      @for (flight of flights(); track $index) {
        @if (isFlight(flight)) {
          <app-flight-detail [flight]="flight" [index]="$index" [isRoundTrip]="flights().length > 1" />
        }
      }
    </app-preview-window>
  `,
})
export class FlightPreviewComponent {
  readonly flights = input<readonly Partial<FlightInfo>[]>([]);
  readonly title = input<string>();
  readonly backdropDismiss = input(true);

  protected isFlight(flight: Partial<FlightInfo>): flight is FlightInfo {
    return !!flight.id;
  }
}
