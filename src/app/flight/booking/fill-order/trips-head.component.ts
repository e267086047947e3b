/*
 * Shows the cities of the first flight as the title and, below it, one brief for each route.
 * Everything is derived from the one input, so a new list redraws the title and the briefs
 * together. More than one route counts as a round trip. When a brief asks for a preview, a window
 * opens with the flights of the whole list.
 */
import { Component, inject, input } from '@angular/core';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { FlightBriefComponent } from './flight-brief.component';
import { FlightPreviewComponent } from '../../shared/flight-view/flight-preview.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';

/** The header of the booking form and of the page `overrun`: the cities and the chosen flights. */
@Component({
  selector: 'app-trips-head',
  imports: [CustomBackButtonComponent, FlightBriefComponent, IonTitle, IonToolbar, TripsTitleComponent],
  template: `
    <ion-toolbar>
      <app-custom-back-button backColor="dark" />
      <ion-title role="heading" aria-level="1">
        @if (flightRoutes()[0]?.flightInfo; as flight) {
          <app-trips-title
            [from]="flight.departure.cityName"
            [to]="flight.arrival.cityName"
            [isRoundTrip]="flightRoutes().length > 1"
          />
        }
      </ion-title>
    </ion-toolbar>
    @for (route of flightRoutes(); track $index) {
      <app-flight-brief
        [class.next]="$index > 0"
        [flight]="route"
        [index]="$index"
        [isRoundTrip]="flightRoutes().length > 1"
        (preview)="showFlight()"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .next {
      border-top: 1px solid var(--mvr-line);
    }
  `,
})
export class TripsHeadComponent {
  /**
   * While the list is empty, the toolbar shows no title and there are no briefs.
   */
  readonly flightRoutes = input<readonly FlightRouteInfo[]>([]);
  private readonly windows = inject(PopWindowService);

  /**
   * Doesn't learn which brief was tapped, so the preview is the same for the outbound and the
   * return flight.
   */
  protected showFlight(): void {
    const flights = this.flightRoutes().map(route => route.flightInfo);
    // The window creates the preview from its class, which is why that component is missing from
    // `imports`. Nothing here waits for the window.
    void this.windows.show({ component: FlightPreviewComponent, componentProps: { flights } });
  }
}
