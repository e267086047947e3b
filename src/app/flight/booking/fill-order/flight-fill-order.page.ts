import { Component, DestroyRef, computed, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { AuthService } from '@app/core/session/auth.service';
import { InvoicePickerComponent } from '@app/invoice/invoice-picker/invoice-picker.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { FlightContactFormComponent } from '../../shared/contact/flight-contact-form.component';
import { FlightFeeDetailComponent } from '../../shared/fee-panel/flight-fee-detail.component';
import { FillOrderFootComponent } from '../../shared/fill-order/fill-order-foot.component';
import { FlightFillOrderFeeService } from '../../shared/fill-order/flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from '../../shared/fill-order/flight-fill-order-insurance.service';
import { TripsHeadComponent } from '../../shared/fill-order/trips-head.component';
import { InsuranceSelectorComponent } from '../../shared/insurance/insurance-selector.component';
import { FlightFillOrderTravelTypeComponent } from '../../shared/travel-type/flight-fill-order-travel-type.component';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightOrderingService } from './flight-ordering.service';
import { FlightPassengerListComponent } from './flight-passenger-list.component';
import { TravelTypeSwitchService } from './travel-type-switch.service';

/** The corporate booking of the flights that were chosen. */
@Component({
  selector: 'app-flight-fill-order',
  imports: [
    ErrorStatusComponent,
    FillOrderFootComponent,
    FlightContactFormComponent,
    FlightFeeDetailComponent,
    FlightFillOrderTravelTypeComponent,
    FlightPassengerListComponent,
    InsuranceSelectorComponent,
    InvoicePickerComponent,
    IonContent,
    IonFooter,
    IonHeader,
    SlideCoverComponent,
    TripsHeadComponent,
  ],
  templateUrl: './flight-fill-order.page.html',
  styleUrl: './flight-fill-order.page.scss',
})
export class FlightFillOrderPage {
  protected readonly order = inject(FlightFillOrderService);
  protected readonly fees = inject(FlightFillOrderFeeService);
  protected readonly insurance = inject(FlightFillOrderInsuranceService);
  protected readonly travelType = inject(TravelTypeSwitchService);
  private readonly passengers = inject(FlightFillOrderPassengerService);
  private readonly ordering = inject(FlightOrderingService);

  private readonly contact = viewChild(FlightContactFormComponent);
  private readonly invoice = viewChild(InvoicePickerComponent);
  private readonly foot = viewChild(FillOrderFootComponent);
  private readonly isCorporation = toSignal(inject(AuthService).checkType('Corporation'));

  protected readonly isShowFeeDetails = signal(false);
  protected readonly showTravelType = computed(
    () => !!this.isCorporation() && !this.order.useExternalParams(),
  );
  protected readonly insuranceCount = computed(
    () => this.passengers.selectedPassengers().length * this.order.flightRoutes().length,
  );
  protected readonly canEditInsurance = computed(
    () => !this.order.isOnBusiness() || !!this.order.policyConfig()?.insurancePolicy.buyVoluntarily,
  );
  protected readonly needInvoiceInfo = computed(() => this.fees.totalServiceFee() > 0);

  private stay = this.order.setup();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stay.unsubscribe());
  }

  protected retry(): void {
    this.stay = this.order.setup();
  }

  protected showFeeDetail(): void {
    this.isShowFeeDetails.update(isShown => !isShown);
  }

  protected done(): void {
    const form = this.contact()!;
    const { name, email, dynamicRequired, mobile, customizeData } = form.form.getRawValue();
    const isContactValid = form.form.valid;
    if (!isContactValid) form.updateFormState();
    this.isShowFeeDetails.set(false);
    this.ordering.done({
      contact: { name, email, dynamicRequired, mobile },
      isContactValid,
      customizeData,
      isRuleAccepted: !!this.foot()?.isAccepted(),
      delivery: this.invoice()?.getDistributionBo(),
    });
  }
}
