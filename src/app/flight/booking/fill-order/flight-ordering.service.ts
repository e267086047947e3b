import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, map, of, switchMap } from 'rxjs';
import { getClientType } from '@app/core/config/environment';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { OrderInvoice } from '@app/invoice/records';
import { DistributionService } from '@app/people/addresses/distribution.service';
import type { DeliveryRecord } from '@app/people/records';
import { allPass } from '@app/shared/format/all-pass';
import type { FlightBookingContact, FlightBookingRequest } from '../../shared/booking-records';
import { bookingRoutesOf, policyCheckOf } from '../../shared/breaches';
import { missingMessage } from '../../shared/fill-order/basic-check';
import { bookingPassengerOf, protocolsOf } from '../../shared/fill-order/booking-request';
import { FlightFillOrderFeeService } from '../../shared/fill-order/flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from '../../shared/fill-order/flight-fill-order-insurance.service';
import { FlightPlacingService, type Placement } from '../../shared/fill-order/flight-placing.service';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';
import { FlightFillOrderService } from './flight-fill-order.service';

/** What the page has collected when the user wants to pay. */
export interface FilledForm {
  contact: FlightBookingContact;
  isContactValid: boolean;
  customizeData: string;
  isRuleAccepted: boolean;
  /** Only when the traveller pays. */
  delivery?: DeliveryRecord;
}

/** Turns a filled form into an order of the corporate line. */
@Injectable()
export class FlightOrderingService {
  private readonly logger = getLogger('FlightFillOrderPage');
  private readonly order = inject(FlightFillOrderService);
  private readonly passengers = inject(FlightFillOrderPassengerService);
  private readonly fees = inject(FlightFillOrderFeeService);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly overrun = inject(FlightFillOrderOverrunService);
  private readonly placing = inject(FlightPlacingService);
  private readonly delivery = inject(DistributionService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  done(form: FilledForm): void {
    const request = this.prepareBookingRequest(form);
    this.preparePlaceOrder(
      { request, trips: this.order.flightRoutes() },
      () => of(this.checkBasicInfoOk(request, form)),
      () => of(this.isTotalKnown()),
      () => defer(() => this.loading.show({ message: '正在检查参数...' })).pipe(map(() => true)),
      () => this.askWhitelist(),
      () => this.askPolicy(request),
    );
  }

  /** Places the order once every question has its "yes", the one about other bookings of the passengers last. */
  preparePlaceOrder(placement: Placement, ...questions: (() => Observable<boolean>)[]): void {
    const all$ = allPass(...questions, () => this.placing.askConflicts(placement));
    this.placing.attempt(all$, placement, this.order.left$);
  }

  private prepareBookingRequest({ contact, customizeData, delivery }: FilledForm): FlightBookingRequest {
    const isOnBusiness = this.order.isOnBusiness();
    const insurances = this.insurance.getInsuranceParams();
    const { invoice, ...distribution } = delivery ?? {};
    return {
      requireReimbursement: this.delivery.requireDistribution,
      passengers: this.passengers
        .selectedPassengers()
        .map(passenger => bookingPassengerOf(passenger, isOnBusiness, insurances)),
      contact,
      routes: bookingRoutesOf(this.order.flightRoutes()),
      travelType: isOnBusiness ? 'OnBusiness' : 'OnPrivate',
      operateSource: getClientType(),
      customizeData,
      ...(delivery && { distribution }),
      ...(invoice ? { invoice: invoice as OrderInvoice } : {}),
    };
  }

  private checkBasicInfoOk(request: FlightBookingRequest, form: FilledForm): boolean {
    const { isPersonallyPay, customizeFieldRequired } = this.order.configStatus();
    const needsInvoice = !!isPersonallyPay && this.fees.totalServiceFee() > 0;
    const message = missingMessage({
      passengers: !request.passengers.length || !this.passengers.isAllPassengerOk(),
      customField: !!customizeFieldRequired && !request.customizeData,
      rules: !form.isRuleAccepted,
      delivery: request.requireReimbursement && !request.distribution?.city,
      invoice: request.requireReimbursement && needsInvoice && !request.invoice,
      contact: !form.isContactValid,
      adult: !this.passengers.counts().adultCount,
    });
    if (message) void this.alert.showAlertWithSingleButton({ message });
    return !message;
  }

  /** Nobody orders what has no price yet. */
  private isTotalKnown(): boolean {
    if (this.fees.totalFee() !== undefined) return true;
    this.fees.askMissing();
    void this.toast.showToast('正在查询价格，请稍候');
    return false;
  }

  private askWhitelist(): Observable<boolean> {
    return this.passengers
      .checkTravellersInWhiteList(protocolsOf(this.order.flightRoutes()))
      .pipe(catchError((error: unknown) => this.refuse('checkTravellersInWhiteList', error)));
  }

  /** Breaches are explained on a page of their own, which places the order itself. */
  private askPolicy(bookingParams: FlightBookingRequest): Observable<boolean> {
    if (!this.order.isOnBusiness()) return of(true);
    const query = policyCheckOf(this.passengers.selectedPassengers(), bookingParams.routes);
    return this.overrun.checkOverrun(query).pipe(
      switchMap(async verdict => {
        if (!verdict.wasOverrun) return true;
        const { overrunInfo } = verdict;
        await this.loading.dismiss();
        await this.router.push('overrun', {
          queryParams: {
            overrunInfo,
            bookingParams,
            flightRoutes: this.order.flightRoutes(),
            policyConfig: this.order.policyConfig(),
          },
        });
        return false;
      }),
      catchError((error: unknown) => this.refuse('checkOverrun', error)),
    );
  }

  private refuse(question: string, error: unknown): Observable<boolean> {
    this.logger.warn(question, error);
    if (error instanceof AppError && error.errorType === ErrorType.business) {
      void this.alert.showAlertWithSingleButton({ message: escapeHtml(error.message) });
    }
    return of(false);
  }
}
