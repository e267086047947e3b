/*
 * Runs the booking form of an international flight order. The form service holds the flights,
 * prices and travel policy state, while the child components hold what the user has entered, and
 * the page reads those through view queries. `next` hands `PlaceOrderService` a set of callbacks:
 * first the checks of the form, then the request, the price checks and the ways to report a
 * refusal. `request` assumes that the passenger and contact sections exist, which `isComplete`
 * establishes, so it must not be called before that check has passed.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { type Observable, defer, of } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { FormFootDirective } from '@app/booking/form-foot.directive';
import { injectMissingFieldView } from '@app/booking/missing-fields';
import { PlaceOrderService } from '@app/booking/place-order.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { FlightRuleComponent } from '@app/flight/shared/carriage-rules/flight-rule.component';
import { FeeDetailListComponent } from '@app/flight/shared/fee-panel/fee-detail-list.component';
import { FlightFillOrderTravelTypeComponent } from '@app/flight/shared/travel-type/flight-fill-order-travel-type.component';
import { InvoicePickerComponent } from '@app/invoice/invoice-picker/invoice-picker.component';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import type { CommonFlightPassenger, IntFlightPlaceOrderRequest } from '../../booking-records';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import { IntFlightOrderProcessHttpService } from '../../int-flight-order-process-http.service';
import { CommonContactComponent } from '../contact/common-contact.component';
import { CommonFlightPassengersComponent } from '../passengers/common-flight-passengers.component';
import { journeyOf } from '../doc-requirements';
import {
  type FillOrderSection,
  buildFeeDetails,
  fillOrderErrors,
  missingPeople,
  tripOf,
} from './fill-order-rules';
import { FlightInfoPreviewComponent } from './flight-info-preview.component';
import { IntFlightFillOrderService } from './int-flight-fill-order.service';
import { NewIntFlightOrderPayment } from './new-int-flight-order-payment.service';

/** The booking form for the chosen international flights. */
@Component({
  selector: 'app-common-flight-fill-order',
  imports: [
    CommonContactComponent,
    CommonFlightPassengersComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    FlightFillOrderTravelTypeComponent,
    FlightInfoPreviewComponent,
    FlightRuleComponent,
    FormFootDirective,
    InvoicePickerComponent,
    IonButton,
    IonContent,
    IonFooter,
    ThrottleClickDirective,
    TitleBarComponent,
    TripsTitleComponent,
  ],
  templateUrl: './common-flight-fill-order.page.html',
  styles: `
    .block {
      display: block;
      margin: var(--mvr-gap);
    }
  `,
  providers: [IntFlightFillOrderService, NewIntFlightOrderPayment],
})
export class CommonFlightFillOrderPage {
  /**
   * Provided by this component, so each opened page has its own form state, and `destroyed$` fires
   * when that page is destroyed.
   */
  protected readonly bookingForm = inject(IntFlightFillOrderService);
  private readonly placeOrder = inject(PlaceOrderService);
  private readonly http = inject(IntFlightOrderProcessHttpService);
  private readonly payment = inject(NewIntFlightOrderPayment);
  /**
   * Not provided here, so this is the same instance that the form service uses when it resets the
   * config and loads the travel policy.
   */
  private readonly people = inject(CommonFlightPassengerService);
  private readonly windows = inject(PopWindowService);
  private readonly alert = inject(AlertService);

  /**
   * These three queries are undefined until the template has rendered the child. `isComplete`
   * counts a missing passenger or contact section as an error, but a missing invoice picker as "no
   * delivery needed".
   */
  private readonly passengers = viewChild(CommonFlightPassengersComponent);
  private readonly voucher = viewChild(InvoicePickerComponent);
  private readonly contact = viewChild(CommonContactComponent);
  private readonly gaps = injectMissingFieldView<FillOrderSection>();
  protected readonly invalidSection = this.gaps.invalidSection;

  protected readonly journey = computed(() => journeyOf(this.bookingForm.pageData()));
  /**
   * Starts as false, and `isComplete` refuses the order until it is true.
   */
  protected readonly ruleAcceptStatus = signal(false);
  protected readonly isFeeShown = signal(false);
  /**
   * The organisation's requirements for passengers; undefined for private trips. This is a copy, because
   * `getConfig` returns the same object before and after the travel policy has loaded, and a signal notices
   * only a new object.
   */
  protected readonly policyConfig = computed(() =>
    this.bookingForm.isOnBusiness() ? { ...this.people.getConfig() } : undefined,
  );
  /**
   * False as long as the user hasn't loaded, because the comparison then sees undefined.
   */
  protected readonly canSwitchTravelType = computed(
    () => this.bookingForm.user()?.corpConfig.corpType === 'Corporation',
  );
  /**
   * Gives one entry for each segment of all trips, with repeated airlines kept. The operating
   * airline comes first; `||` also skips an empty code, so '' with the marketing code 'MU' gives
   * 'MU'.
   */
  protected readonly flightProtocolsLimitInfo = computed(() =>
    (this.bookingForm.pageData()?.selectedFlights ?? [])
      .flatMap(({ route }) => route.segments)
      .map(({ operatingAirlineCode, marketingAirlineCode }) => ({
        code: operatingAirlineCode || marketingAirlineCode,
        isInt: true,
      })),
  );

  /**
   * Shows what one passenger pays, multiplied by the current number of passengers. The rows are
   * built once, so a price that changes while the window is open doesn't reach them.
   */
  protected async showFeeDetail(): Promise<void> {
    const [{ ticketFee, taxFee }, serviceFee] = [
      this.bookingForm.totalTicketPriceOfOne(),
      this.bookingForm.serviceFee(),
    ];
    // Compares with undefined, not with falsy values: the fee of a private trip is 0 and must
    // still open the window, only without a service fee row.
    if (this.isFeeShown() || serviceFee === undefined) return;
    // Set before the `await`, so that a second call in the meantime returns early instead of
    // opening another window.
    this.isFeeShown.set(true);
    const details = buildFeeDetails(ticketFee, taxFee, serviceFee, this.bookingForm.passengerList().length);
    await this.windows.show({ component: FeeDetailListComponent, componentProps: { details } }, false);
    this.isFeeShown.set(false);
  }

  /**
   * Starts an attempt to order. The policy is listed before the completeness check because
   * `isComplete` reads from it whether the custom field is required.
   */
  protected next(): void {
    const { bookingForm } = this;
    this.placeOrder.attempt(
      confirmAll(
        () => bookingForm.waitForPolicy(),
        () => this.isComplete(),
      ),
      {
        detailPath: 'intflight-detail',
        message: '正在生成订单...',
        // Builds the request inside the callback, so it contains what the form holds when the
        // order is sent, not when the attempt began.
        send: options => this.http.placeOrder(this.request(), undefined, options),
        fingerprint: () => ({ trip: tripOf(bookingForm.offers()), people: this.passengers()!.getNames() }),
        // The order matters: `waitForPrice` settles the first price check and the fee,
        // `checkPriceFor` asks again if the number of passengers differs from the search, and
        // `confirmMissing` reads the fee that the first step may have loaded. With a search for 1
        // adult and 2 passengers in the form, the second step sends a request for 2 adults.
        checkPrice: () =>
          confirmAll(
            () => bookingForm.waitForPrice(),
            () => bookingForm.checkPriceFor(bookingForm.passengerList().length),
            () => bookingForm.confirmMissing(),
          ),
        payment: this.payment,
        showRefusal: (refusal, isPageActive) => bookingForm.showBookingError(refusal, isPageActive),
      },
      bookingForm.destroyed$,
    );
  }

  /**
   * Emits true if the booking form is complete. Otherwise shows what is missing, scrolls to it and emits
   * false.
   */
  private isComplete(): Observable<boolean> {
    // `defer` reads the form at each subscription, so a later attempt sees the corrected fields,
    // and no alert opens before someone subscribes.
    return defer(() => {
      const contact = this.contact();
      const field = this.policyConfig()?.customizeFieldConfig;
      // Both flags must be set. On a private trip `policyConfig` is undefined, so the custom field
      // is never required there.
      const needsField = !!field?.useCustomizeField && !!field.customizeFieldRequired;
      // Called before the result is known, whichever section turns out to be incomplete.
      contact?.showErrors();
      const people = missingPeople(this.passengers()?.getPlacePassengers() ?? []);
      // True means that something is missing; the keys must match those of `fillOrderErrors`. The
      // delivery address counts as missing only if the user wants reimbursement and the address
      // has no mobile number.
      const missing = {
        ...people,
        delivery: !!this.voucher()?.requireReimbursement && !this.voucher()?.getDistributionBo().mobile,
        contact: !contact?.contactValid,
        customField: needsField && !contact?.getCustomizeData(),
        rules: !this.ruleAcceptStatus(),
      };
      // If there are no passengers and the rules aren't accepted, the alert joins '乘客信息' and
      // '查看并接受协议' with '、', and the page scrolls to 'people'.
      const texts = fillOrderErrors.textsOf(missing);
      const invalidSection = fillOrderErrors.firstOf(missing);
      if (!invalidSection) return of(true);
      void this.alert.showAlertWithSingleButton({ message: `请先完善:${texts.join('、')}` });
      this.gaps.show(invalidSection);
      return of(false);
    });
  }

  /**
   * Collects the order from the form state and the child components. It needs loaded page data and
   * both sections, hence the non-null assertions. A missing travel type is sent as a private trip.
   */
  private request(): IntFlightPlaceOrderRequest {
    const { queryInfo = [], travelType } = this.bookingForm.pageData()!;
    const contact = this.contact()!;
    return {
      passengers: this.passengers()!.getPlacePassengers().map(withoutTimes),
      ...this.voucherWish(),
      contact: contact.getContactInfo(),
      customizeData: contact.getCustomizeData(),
      routes: queryInfo.map(({ route }) => route),
      specialNotes: contact.specialNotes,
      travelType: travelType ?? 'OnPrivate',
    };
  }

  /**
   * Returns one of three shapes: nothing without an invoice picker, only the flag if no
   * reimbursement is wanted, and otherwise the flag with the delivery data.
   */
  private voucherWish(): Pick<IntFlightPlaceOrderRequest, 'requireReimbursement' | 'distribution'> {
    const voucher = this.voucher();
    if (!voucher) return {};
    const { requireReimbursement } = voucher;
    if (!requireReimbursement) return { requireReimbursement };
    // The spread makes a copy, so deleting `invoice` leaves the picker's own object as it is.
    // `distMode` comes last and so overrides any value from the picker.
    const distribution = { ...voucher.getDistributionBo(), distMode: 'DistAfterRide' };
    delete distribution.invoice;
    return {
      requireReimbursement,
      distribution: distribution as IntFlightPlaceOrderRequest['distribution'],
    };
  }
}

/** Cuts off the time of birthday and expiry date, which some passenger records contain. */
const withoutTimes = (passenger: CommonFlightPassenger): CommonFlightPassenger => {
  // Missing dates stay as they are, and a passenger without `doc` gets one with two undefined
  // dates. The constant is declared below the class, which works because it is read only when a
  // request is built.
  const { doc } = passenger;
  const { birthday, docExpiredDate } = doc ?? {};
  return {
    ...passenger,
    doc: {
      ...doc,
      birthday: birthday && DateUtils.getYearMmDd(birthday),
      docExpiredDate: docExpiredDate && DateUtils.getYearMmDd(docExpiredDate),
    },
  };
};
