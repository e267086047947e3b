/*
 * Shows the passenger list for private trips of government users with sample data. The constructor
 * fills the fee service and then the passenger service, and the page has no further logic.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightFillOrderFeeService } from '../../shared/fill-order/flight-fill-order-fee.service';
import { GpSkFlightFillOrderPassengerService } from '../passengers/gp-sk-flight-fill-order-passenger.service';
import { GpSkFlightPassengerListComponent } from '../passengers/gp-sk-flight-passenger-list.component';
import { sampleTrips, sampleVisit } from './sample-visit';

/**
 * The tag app-flight-passenger-list is also used by the page for business trips; the component in
 * imports decides which list is shown.
 */
@Component({
  selector: 'app-gp-sk-passenger-samples',
  imports: [GpSkFlightPassengerListComponent, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="公务员因私乘机人" />
    <ion-content><app-flight-passenger-list class="mvr-group" /></ion-content>
  `,
  styles: ':host > ion-content > * { margin: var(--mvr-gap) }',
})
export class GpSkPassengerSamplesPage {
  constructor() {
    inject(FlightFillOrderFeeService).setup(sampleTrips, false);
    // The argument false asks for the sample of a private trip.
    inject(GpSkFlightFillOrderPassengerService).setup(sampleVisit(false));
  }
}
