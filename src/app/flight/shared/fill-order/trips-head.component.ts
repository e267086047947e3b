/*
 * Renders the bar with the route and, below it, a row for each chosen flight. The title takes both
 * cities from the first trip, so a return flight changes just the icon, from "single" to "round".
 * A tap on a row leads to `showFlight`, which opens one window for the whole journey.
 */
import { Component, inject, input } from '@angular/core';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import type { FlightRouteInfo } from '../flight-records';
import { FlightBriefComponent } from '../flight-view/flight-brief.component';
import { FlightPreviewComponent } from '../flight-view/flight-preview.component';

/** The head of every page that books flights: from where to where, and the chosen flights. */
@Component({
  selector: 'app-trips-head',
  imports: [CustomBackButtonComponent, FlightBriefComponent, IonTitle, IonToolbar],
  template: `
    <ion-toolbar>
      <app-custom-back-button backColor="dark" />
      <ion-title>
        @if (trips()[0]; as first) {
          <span class="places">
            <span class="mvr-ellipsis">{{ first.flightInfo.departure.cityName }}</span>
            <img
              [src]="'assets/icon/flight/flight-' + (trips().length > 1 ? 'round' : 'single') + '-route.svg'"
              alt="到"
            />
            <span class="mvr-ellipsis">{{ first.flightInfo.arrival.cityName }}</span>
          </span>
        }
      </ion-title>
    </ion-toolbar>
    @for (trip of trips(); track $index) {
      <app-flight-brief
        [class.next]="$index > 0"
        [flight]="trip"
        [index]="$index"
        [isRoundTrip]="trips().length > 1"
        (preview)="showFlight()"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .places {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 6px;
    }
    img {
      flex: none;
      width: 20px;
      height: 10px;
    }
    .next {
      border-top: 1px solid var(--mvr-line);
    }
  `,
})
export class TripsHeadComponent {
  /**
   * While this is empty, the bar has its back button but no cities, and there are no rows.
   */
  readonly trips = input<readonly FlightRouteInfo[]>([]);
  private readonly windows = inject(PopWindowService);

  protected showFlight(): void {
    // The tapped row isn't passed on: with two trips, a tap on either opens the same window with
    // both flights. The window gets the flight records without the chosen cabins. The list is
    // built at the tap, so a later change of `trips` doesn't reach a window that is already open.
    const flights = this.trips().map(trip => trip.flightInfo);
    // Nothing here depends on how the window closes, so its result is dropped.
    void this.windows.show({ component: FlightPreviewComponent, componentProps: { flights } });
  }
}
