import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, filter, of, takeUntil, tap } from 'rxjs';
import { getClientType } from '@app/core/config/environment';
import { AlertService } from '@app/core/feedback/alert.service';
import { injectPageLeft } from '@app/core/navigation/page-watch';
import type { OrderInvoice } from '@app/invoice/records';
import { DistributionService } from '@app/people/addresses/distribution.service';
import type { DeliveryRecord } from '@app/people/records';
import { confirmAll } from '@app/booking/confirm-all';
import { PendingDataService } from '@app/booking/pending-data.service';
import { questionWithoutServiceFee } from '@app/booking/service-fee';
import type { FlightBookingContact, FlightBookingRequest } from '../../shared/booking-records';
import { bookingRoutesOf } from '../../shared/policy-violations';
import { type FillOrderSection, type Missing, fillOrderErrors } from './fill-order-errors';
import { bookingPassengerOf } from './booking-request';
import { FillOrderVariant } from './fill-order-variant';
import { FillOrderPassengers } from './fill-order-passengers';
import { FillOrderChecks } from './fill-order-checks';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightPlaceOrderService } from './flight-place-order.service';

/** The form's values when the user taps the pay button. */
export interface FilledForm {
  contact: FlightBookingContact;
  isContactValid: boolean;
  customizeData: string;
  isRuleAccepted: boolean;
  /**
   * The postal address for the voucher, and the data for the invoice. Undefined if the organisation pays for
   * the trip.
   */
  delivery?: DeliveryRecord;
}

/** Validates the booking form and builds the order request. */
@Injectable()
export class FlightSubmitService {
  private readonly bookingForm = inject(FlightFillOrderService);
  private readonly fillOrderVariant = inject(FillOrderVariant);
  private readonly checks = inject(FillOrderChecks);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly fees = inject(FlightFillOrderFeeService);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly placeOrder = inject(FlightPlaceOrderService);
  private readonly delivery = inject(DistributionService);
  private readonly alert = inject(AlertService);
  private readonly pendingData = inject(PendingDataService);
  private readonly pageLeft$ = injectPageLeft();
  private readonly invalidSections = new Subject<FillOrderSection>();
  /** The form section that the user has to correct before the order can be sent. */
  readonly invalidSection$ = this.invalidSections.asObservable();

  done(form: FilledForm): void {
    if (this.passengers.isSelfBookingOnly() && !this.passengers.selectedPassengers().length) {
      // The user may book only for themselves, but their passenger record failed to load with the form. This
      // tap loads the record again and sends no order.
      void this.bookingForm.addUser();
      return;
    }
    this.checks
      .prepare()
      .pipe(filter(Boolean), takeUntil(this.pageLeft$))
      .subscribe(() => this.place(form));
  }

  private place(form: FilledForm): void {
    const request = this.prepareBookingRequest(form);
    const searchedAt = this.bookingForm.search()?.startedAt;
    const submission = { request, flightRoutes: this.bookingForm.flightRoutes(), searchedAt };
    const isComplete = () => of(this.checkBasicInfoOk(request, form));
    const all$ = confirmAll(
      isComplete,
      () => this.knowsTotal(form),
      // Users who pay for the trip themselves and want a voucher also get an invoice for the service fee.
      // This fee may have loaded only now, so the form is checked again: the invoice title may be missing.
      isComplete,
      ...this.checks.preOrderChecks(submission),
    ).pipe(
      tap(isClear => {
        // A check may have marked a passenger, so scroll to the passenger cards.
        if (!isClear && (!this.passengers.isAllPassengerOk() || this.checks.missing().identity))
          this.invalidSections.next('people');
      }),
    );
    this.placeOrder.attempt(
      all$,
      this.checks.checkBookings(submission),
      submission,
      this.bookingForm.destroyed$,
    );
  }

  private prepareBookingRequest({ contact, customizeData, delivery }: FilledForm): FlightBookingRequest {
    const isOnBusiness = this.bookingForm.isOnBusiness();
    const insurances = this.insurance.requestLines();
    const reasons = this.checks.reasons();
    const { invoice, ...distribution }: Partial<DeliveryRecord> = delivery ?? {};
    return this.fillOrderVariant.requestOf({
      requireReimbursement: this.delivery.requireDistribution,
      passengers: this.passengers.selectedPassengers().map(passenger => ({
        ...bookingPassengerOf(passenger, this.fillOrderVariant.unsentFields, isOnBusiness, insurances),
        ...reasons,
      })),
      contact,
      routes: bookingRoutesOf(this.bookingForm.flightRoutes()),
      travelType: isOnBusiness ? 'OnBusiness' : 'OnPrivate',
      operateSource: getClientType(),
      customizeData,
      ...(delivery && { distribution }),
      ...(invoice ? { invoice: invoice as OrderInvoice } : {}),
    });
  }

  private checkBasicInfoOk(request: FlightBookingRequest, form: FilledForm): boolean {
    const { isPersonallyPay, customizeFieldRequired } = this.bookingForm.configStatus();
    const needsInvoice = !!isPersonallyPay && this.fees.totalServiceFee() > 0;
    const missing: Missing = {
      passengers: !request.passengers.length || !this.passengers.isAllPassengerOk(),
      customField: !!customizeFieldRequired && !request.customizeData,
      rules: !form.isRuleAccepted,
      delivery: request.requireReimbursement && !request.distribution?.city,
      invoice: request.requireReimbursement && needsInvoice && !request.invoice,
      contact: !form.isContactValid,
      adult: !this.passengers.counts().adultCount,
      ...this.checks.missing(),
    };
    const message = fillOrderErrors.textsOf(missing).join('');
    const invalidSection = fillOrderErrors.firstOf(missing);
    if (invalidSection) this.invalidSections.next(invalidSection);
    if (message) void this.alert.showAlertWithSingleButton({ message });
    return !message;
  }

  /**
   * Waits for the total, which includes the insurances: an order without a price must not be sent. Only the
   * service fee may be unknown, if the user agrees.
   */
  private knowsTotal(form: FilledForm): Observable<boolean> {
    return this.pendingData.wait({
      isKnown: () => this.fees.totalFee() !== undefined,
      isLoading: () => this.fees.isLoading(),
      loadMissing: () => this.fees.loadMissing(),
      // The order as the form would send it now. It may change while the prices load, for example if the app
      // adds the user as a passenger or chooses the default insurance. Then it isn't sent, so that the user can
      // check it first.
      order: () => this.prepareBookingRequest(form),
      goOnWithout: () => (this.fees.isOnlyServiceFeeMissing() ? questionWithoutServiceFee : undefined),
    });
  }
}
