/*
 * Shows the passenger list of government bookings with sample data, and a button that switches
 * between a business and a private trip. The list and this page share
 * GpFlightFillOrderPassengerService, so the page only has to set up that service again to change
 * what is listed.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightFillOrderFeeService } from '../../shared/fill-order/flight-fill-order-fee.service';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { GpFlightPassengerListComponent } from '../passengers/gp-flight-passenger-list.component';
import { sampleTrips, sampleVisit } from './sample-visit';

@Component({
  selector: 'app-gp-passenger-samples',
  imports: [GpFlightPassengerListComponent, IonButton, IonContent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="公务机票乘机人" />
    <ion-content>
      <ion-button expand="block" (throttleClick)="start(!isOnBusiness())">
        {{ isOnBusiness() ? '改为因私' : '改为因公' }}
      </ion-button>
      <app-flight-passenger-list class="mvr-group" />
    </ion-content>
  `,
  styles: ':host > ion-content > * { margin: var(--mvr-gap) }',
})
export class GpPassengerSamplesPage {
  private readonly passengers = inject(GpFlightFillOrderPassengerService);
  protected readonly isOnBusiness = signal(true);

  constructor() {
    // The fees are set up once with the sample trips, before the passengers; switching the kind of
    // trip doesn't repeat this.
    inject(FlightFillOrderFeeService).setup(sampleTrips, false);
    this.start(true);
  }

  protected start(isOnBusiness: boolean): void {
    this.isOnBusiness.set(isOnBusiness);
    // Clears the passengers of the previous visit before the next one is set up. On the first
    // call, from the constructor, there is no earlier visit.
    this.passengers.cleanup();
    this.passengers.setup(sampleVisit(isOnBusiness));
  }
}
