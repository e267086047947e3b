/*
 * Connects the booking form's template to the services that hold its state. Creating the page
 * starts loading the form through FlightFillOrderService, and destroying the page ends that
 * subscription, which clears the form, its passengers and its fees. The computed signals in
 * between combine the state of several services, so they change as answers arrive. To pay, the
 * page reads its child components once and hands plain values to FlightSubmitService, which sends
 * back the section that needs mending.
 */
import { NgComponentOutlet, NgTemplateOutlet } from '@angular/common';
import { Component, DestroyRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { FormFootDirective } from '@app/booking/form-foot.directive';
import { injectMissingFieldView } from '@app/booking/missing-fields';
import { travelsForOrganisation } from '@app/core/constants';
import { InvoicePickerComponent } from '@app/invoice/invoice-picker/invoice-picker.component';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { isContactValid } from '@app/people/contact-fields/contact-form';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { FlightContactFormComponent } from '../contact/flight-contact-form.component';
import { FlightFeeDetailComponent } from '../../shared/fee-panel/flight-fee-detail.component';
import { FillOrderFootComponent } from './fill-order-foot.component';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { TripsHeadComponent } from './trips-head.component';
import { InsuranceSelectorComponent } from '@app/booking/insurance/insurance-selector.component';
import { FlightFillOrderTravelTypeComponent } from '../../shared/travel-type/flight-fill-order-travel-type.component';
import type { FillOrderSection } from './fill-order-errors';
import { FillOrderVariant } from './fill-order-variant';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightSubmitService } from './flight-submit.service';
import { TravelTypeSwitchService } from './travel-type-switch.service';

/** The booking form for the chosen flights, for corporate and government users. */
@Component({
  selector: 'app-flight-fill-order',
  imports: [
    ErrorStatusComponent,
    FillOrderFootComponent,
    FlightContactFormComponent,
    FlightFeeDetailComponent,
    FlightFillOrderTravelTypeComponent,
    InsuranceSelectorComponent,
    InvoicePickerComponent,
    NgComponentOutlet,
    NgTemplateOutlet,
    IonContent,
    IonFooter,
    IonHeader,
    SlideCoverComponent,
    TripsHeadComponent,
    FormFootDirective,
  ],
  templateUrl: './flight-fill-order.page.html',
  styleUrl: './flight-fill-order.page.scss',
})
export class FlightFillOrderPage {
  protected readonly fillOrderVariant = inject(FillOrderVariant);
  protected readonly bookingForm = inject(FlightFillOrderService);
  protected readonly fees = inject(FlightFillOrderFeeService);
  protected readonly insurance = inject(FlightFillOrderInsuranceService);
  protected readonly travelType = inject(TravelTypeSwitchService);
  protected readonly delivery = inject(DistributionService);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly submit = inject(FlightSubmitService);

  /**
   * The three child queries are undefined until the template has rendered the child, so their
   * readers have to allow for that.
   */
  private readonly contact = viewChild(FlightContactFormComponent);
  private readonly invoice = viewChild(InvoicePickerComponent);
  private readonly foot = viewChild(FillOrderFootComponent);

  protected readonly isShowFeeDetails = signal(false);
  private readonly gaps = injectMissingFieldView<FillOrderSection>();
  protected readonly invalidSection = this.gaps.invalidSection;
  /**
   * The approval can fix the travel type, in which case canChangeType is false and there is
   * nothing to choose.
   */
  protected readonly showTravelType = computed(
    () =>
      travelsForOrganisation(this.bookingForm.user()?.corpConfig.corpType) &&
      this.bookingForm.canChangeType(),
  );
  /**
   * One insurance counts per passenger and flight: two passengers on an outbound and a return
   * flight make 2 * 2 = 4.
   */
  protected readonly insuranceCount = computed(
    () => this.passengers.selectedPassengers().length * this.bookingForm.flightRoutes().length,
  );
  /**
   * Private trips leave the choice to the user. On business, the policy has to allow voluntary
   * purchase, and a missing policy counts as a no.
   */
  protected readonly canEditInsurance = computed(
    () =>
      !this.bookingForm.isOnBusiness() || !!this.bookingForm.policyConfig()?.insurancePolicy.buyVoluntarily,
  );
  /**
   * The form doesn't wait for service fees before it appears, so this can turn true while the user
   * is already filling it in.
   */
  protected readonly needInvoiceInfo = computed(() => this.fees.totalServiceFee() > 0);
  /** False if an outside agency sells one of the fares: such a fare comes without an itinerary receipt (行程单). */
  protected readonly hasItineraryReceipt = computed(
    () => !this.bookingForm.flightRoutes().some(({ bunk }) => bunk.purchaseFromExternal),
  );

  /**
   * Runs while the page is being created, so the injected bookingForm has to be declared above it.
   */
  private formSubscription = this.bookingForm.setup();

  constructor() {
    // The callback reads the field only on destruction, so it ends the latest subscription,
    // including one that a retry has put there.
    inject(DestroyRef).onDestroy(() => this.formSubscription.unsubscribe());
    this.submit.invalidSection$.pipe(takeUntilDestroyed()).subscribe(section => this.gaps.show(section));
  }

  /**
   * Ionic calls this hook also when the user comes back to a page it has kept alive, where the
   * constructor wouldn't run again.
   */
  ionViewWillEnter(): void {
    this.bookingForm.overrunRequest = undefined;
  }

  /**
   * The old subscription needs no unsubscribing here, since setup ends it first and thereby clears
   * what the failed attempt left.
   */
  protected retry(): void {
    this.formSubscription = this.bookingForm.setup(true);
  }

  protected showFeeDetail(): void {
    this.isShowFeeDetails.update(isShown => !isShown);
  }

  /**
   * Needs the contact form to be rendered. A missing foot counts as rules not accepted, and
   * without an invoice picker the delivery stays undefined.
   */
  protected done(): void {
    const form = this.contact()!;
    // The raw value also includes controls that are disabled, which the plain form value would
    // leave out.
    const { name, email, dynamicRequired, mobile, customizeData } = form.form.getRawValue();
    form.updateFormState();
    this.isShowFeeDetails.set(false);
    this.submit.done({
      contact: { name, email, dynamicRequired, mobile },
      isContactValid: isContactValid(form.form),
      customizeData,
      isRuleAccepted: !!this.foot()?.isAccepted(),
      delivery: this.invoice()?.getDistributionBo(),
    });
  }
}
