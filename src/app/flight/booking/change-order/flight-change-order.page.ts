/*
 * Connects the template of the change confirmation to `FlightChangeOrderService`, which loads the
 * price and sends the request. The services listed under `providers` are created anew for each
 * page instance, so state from an earlier change can't leak in. `FlightChangeVariant` is not among
 * them: it comes from the route, which decides between the kinds of order. The constructor starts
 * the load, and the computed fields stay undefined until it has delivered a record.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { ChangeFeeDetailComponent } from '../../shared/fee-panel/change-fee-detail.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { FlightFillOrderInsuranceService } from '../fill-order/flight-fill-order-insurance.service';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { InsuranceSelectorComponent } from '@app/booking/insurance/insurance-selector.component';
import { FlightChangeRouteBriefComponent } from './flight-change-route-brief.component';
import { OrderContactInfoComponent } from '../pay/order-contact-info.component';
import { OrderPassengerListComponent } from '../pay/order-passenger-list.component';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import { FlightChangeOrderService } from './flight-change-order.service';

/** Shows the new flight of a change and its price before the change request is sent. */
@Component({
  selector: 'app-flight-change-order',
  imports: [
    ChangeFeeDetailComponent,
    CustomBackButtonComponent,
    FeeFootComponent,
    FlightChangeRouteBriefComponent,
    InsuranceSelectorComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadedRecordComponent,
    OrderContactInfoComponent,
    OrderPassengerListComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
    TripsTitleComponent,
  ],
  templateUrl: './flight-change-order.page.html',
  styleUrl: './flight-change-order.page.scss',
  providers: [FlightChangeOrderService, FlightFillOrderInsuranceService, AfterSalesRequestService],
})
export class FlightChangeOrderPage {
  protected readonly changeForm = inject(FlightChangeOrderService);
  /**
   * The same instance that the change service injects, because both come from the page's
   * providers. Insurances chosen through it therefore count in the total fee.
   */
  protected readonly insurance = inject(FlightFillOrderInsuranceService);

  /**
   * This holds the signal, not its current value, so it also follows later updates, such as new
   * balances shown before sending. It must stay below `changeForm`, since fields are initialised
   * in order.
   */
  protected readonly change = this.changeForm.record.value;
  protected readonly params = computed(() => this.change()?.context.changeOrderParams);
  /**
   * Only the first route is used, as in the terms that the service puts together for the user to
   * agree to.
   */
  protected readonly newFlightRoute = computed(() => this.change()?.context.flightRoutesInfo[0]);
  protected readonly isShowFeeDetails = signal(false);

  constructor() {
    // The first load. The service loads again when the user dismisses the message about a refused
    // request, to fetch the current price.
    this.changeForm.record.load();
  }
}
