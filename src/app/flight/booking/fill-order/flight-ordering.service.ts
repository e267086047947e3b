/*
 * Checks a filled booking form and turns it into a request that can be placed as an order. The
 * questions are prepared first, then a request is built from the form and the current state of the
 * passengers, insurances and fees. A chain of checks follows: basic completeness, late insurances,
 * a known total, completeness again and finally the questions to the user. FlightPlacingService
 * receives that chain together with the request. Where a check finds a gap, its place goes out
 * through gap$, so that the form can show it.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, filter, of, tap } from 'rxjs';
import { getClientType } from '@app/core/config/environment';
import { AlertService } from '@app/core/feedback/alert.service';
import type { OrderInvoice } from '@app/invoice/records';
import { DistributionService } from '@app/people/addresses/distribution.service';
import type { DeliveryRecord } from '@app/people/records';
import { allPass } from '@app/booking/all-pass';
import { LateAnswersService } from '@app/booking/late-answers.service';
import type { FlightBookingContact, FlightBookingRequest } from '../../shared/booking-records';
import { bookingRoutesOf } from '../../shared/breaches';
import { type FillOrderPlace, type Missing, fillOrderGaps } from './basic-check';
import { bookingPassengerOf } from './booking-request';
import { FillOrderLine } from './fill-order-line';
import { FillOrderPassengers } from './fill-order-passengers';
import { FillOrderQuestions } from './fill-order-questions';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightPlacingService } from './flight-placing.service';

/** What the page has collected when the user wants to pay. */
export interface FilledForm {
  contact: FlightBookingContact;
  /**
   * Worked out by the caller. False doesn't stop the form from being handed over, but is reported
   * as a gap along with the others.
   */
  isContactValid: boolean;
  /**
   * May be empty: that counts as a gap only if the configuration requires the custom field.
   */
  customizeData: string;
  isRuleAccepted: boolean;
  /** Only when the traveller pays. */
  delivery?: DeliveryRecord;
}

/** Turns a filled form into an order. */
@Injectable()
export class FlightOrderingService {
  private readonly order = inject(FlightFillOrderService);
  private readonly line = inject(FillOrderLine);
  private readonly questions = inject(FillOrderQuestions);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly fees = inject(FlightFillOrderFeeService);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly placing = inject(FlightPlacingService);
  private readonly delivery = inject(DistributionService);
  private readonly alert = inject(AlertService);
  private readonly late = inject(LateAnswersService);
  /**
   * A plain Subject keeps nothing for later subscribers, so the form has to be subscribed before
   * the user tries to pay.
   */
  private readonly gaps = new Subject<FillOrderPlace>();
  /** Where the form has to be mended before it can become an order. */
  readonly gap$ = this.gaps.asObservable();

  /**
   * Starts an attempt to order. If the preparation yields a falsy value, the filter drops it and
   * the attempt ends without a request.
   */
  done(form: FilledForm): void {
    if (this.passengers.isForSelfAlone() && !this.passengers.selectedPassengers().length) {
      // Their record has failed to load, and nobody else can be added.
      void this.order.addUser();
      return;
    }
    this.questions
      .prepare()
      .pipe(filter(Boolean))
      .subscribe(() => this.place(form));
  }

  private place(form: FilledForm): void {
    const request = this.prepareBookingRequest(form);
    const searchedAt = this.order.search()?.startedAt;
    const placement = { request, trips: this.order.flightRoutes(), searchedAt };
    // The request is the one built above, but fees and passenger counts are read anew at each
    // call. That is why a second run can fail where the first passed: while the service fee is
    // unknown, no invoice is asked for, and once a fee above 0 has arrived, a missing invoice is a
    // gap.
    const isComplete = () => of(this.checkBasicInfoOk(request, form));
    // The checks are given as functions, so that a later one can look at the state that the
    // earlier ones have left.
    const all$ = allPass(
      isComplete,
      () => this.late.waitForInsurances(this.insurance.choice, () => this.prepareBookingRequest(form)),
      () => this.knowsTotal(form),
      // By now there may be a fee to invoice.
      isComplete,
      ...this.questions.questions(placement),
    ).pipe(
      tap(isClear => {
        // A check may have found fault with a passenger, whose card says so.
        if (!isClear && (!this.passengers.isAllPassengerOk() || this.questions.missing().identity))
          this.gaps.next('people');
      }),
    );
    this.placing.attempt(all$, this.questions.askBookings(placement), placement, this.order.left$);
  }

  /**
   * Reads the passengers, insurances and reasons at the moment of the call, so two calls with the
   * same form can give different requests. The waiting steps therefore get a function that builds
   * it, not a finished request.
   */
  private prepareBookingRequest({ contact, customizeData, delivery }: FilledForm): FlightBookingRequest {
    const isOnBusiness = this.order.isOnBusiness();
    const insurances = this.insurance.getInsuranceParams();
    const reasons = this.questions.reasons();
    // The delivery record carries the invoice inside it, but the request wants the two side by
    // side. Without a delivery record, the request has neither of the two keys.
    const { invoice, ...distribution }: Partial<DeliveryRecord> = delivery ?? {};
    // The same insurances go to each passenger. The reasons are spread last, so they win over a
    // field of the same name.
    return this.line.requestOf({
      requireReimbursement: this.delivery.requireDistribution,
      passengers: this.passengers.selectedPassengers().map(passenger => ({
        ...bookingPassengerOf(passenger, this.line.workingFields, isOnBusiness, insurances),
        ...reasons,
      })),
      contact,
      routes: bookingRoutesOf(this.order.flightRoutes()),
      travelType: isOnBusiness ? 'OnBusiness' : 'OnPrivate',
      operateSource: getClientType(),
      customizeData,
      ...(delivery && { distribution }),
      ...(invoice ? { invoice: invoice as OrderInvoice } : {}),
    });
  }

  /**
   * Collects all gaps before it reports, so that the user sees them in one message, while the form
   * is sent to the first one only.
   */
  private checkBasicInfoOk(request: FlightBookingRequest, form: FilledForm): boolean {
    const { isPersonallyPay, customizeFieldRequired } = this.order.configStatus();
    // An invoice is needed only for a service fee that the traveller pays personally. Below, it is
    // also asked for only if the request requires reimbursement.
    const needsInvoice = !!isPersonallyPay && this.fees.totalServiceFee() > 0;
    const { adultCount, childCount, infantCount } = this.passengers.counts();
    // Infants take no seat: two adults, a child and an infant need 3 seats, so 2 remaining seats
    // are too few. There may be at most one infant per adult, but without an adult only the
    // missing adult is reported, not the infants as well.
    const missing: Missing = {
      passengers: !request.passengers.length || !this.passengers.isAllPassengerOk(),
      customField: !!customizeFieldRequired && !request.customizeData,
      rules: !form.isRuleAccepted,
      delivery: request.requireReimbursement && !request.distribution?.city,
      invoice: request.requireReimbursement && needsInvoice && !request.invoice,
      contact: !form.isContactValid,
      adult: !adultCount,
      seats: adultCount + childCount > this.fees.remainSeatNum(),
      infants: adultCount > 0 && infantCount > adultCount,
      ...this.questions.missing(),
    };
    const message = fillOrderGaps.textsOf(missing).join('');
    const gap = fillOrderGaps.firstOf(missing);
    if (gap) this.gaps.next(gap);
    if (message) void this.alert.showAlertWithSingleButton({ message });
    // The text alone decides: a gap stops the order only if it has contributed to the message.
    return !message;
  }

  /** Nobody orders what has no price yet. */
  private knowsTotal(form: FilledForm): Observable<boolean> {
    // Compares with undefined because a total of 0 is a known price, too.
    return this.late.wait({
      isKnown: () => this.fees.totalFee() !== undefined,
      isLoading: () => this.fees.isLoading(),
      ask: () => this.fees.askMissing(),
      // A child may have to stay behind.
      order: () => this.prepareBookingRequest(form),
    });
  }
}
