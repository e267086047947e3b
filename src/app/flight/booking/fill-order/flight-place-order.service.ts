import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { NewOrderSender } from '@app/booking/new-order-sender';
import { type SubmitContext, OrderSubmitLock } from '@app/booking/order-submit-lock';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isExpiredLogin, isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { takeUntilUserChange } from '@app/core/session/user-state';
import type { FlightBookingResult } from '../../shared/booking-records';
import { FillInService } from '../fill-in.service';
import { FlightBookingStatus } from '../../shared/flight-codes';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightPayPageData } from '../../shared/order-records';
import { BookingRefusalService } from './booking-refusal.service';
import { fingerprintOf } from './booking-request';
import { FillOrderPassengers } from './fill-order-passengers';
import type { OrderSubmission } from './booking-conflict.service';

/** Sends flight orders, then opens the pay page or shows why the booking failed. */
@Injectable()
export class FlightPlaceOrderService {
  private readonly logger = getLogger('FlightFillOrderService');
  private readonly submitLock = inject(OrderSubmitLock);
  private readonly sender = inject(NewOrderSender);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly refusals = inject(BookingRefusalService);
  private readonly fillIn = inject(FillInService);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly untilUserChange = takeUntilUserChange();

  attempt(
    preOrderChecks$: Observable<boolean>,
    conflictCheck$: Observable<boolean>,
    submission: OrderSubmission,
    destroyed$: Observable<unknown>,
  ): void {
    const all$ = confirmAll(
      () => preOrderChecks$,
      // If an earlier tap has already placed this order, `preventDuplicate` leads to it. `conflictCheck$` would
      // call it a conflict.
      () =>
        this.unconfirmedOrders.preventDuplicate(
          fingerprintOf(submission.flightRoutes, submission.request),
          'flight-detail',
        ),
      () => conflictCheck$,
    );
    this.submitLock.run(all$, destroyed$, context => this.place(submission, context));
  }

  private async place(submission: OrderSubmission, context: SubmitContext): Promise<void> {
    void this.passengers.cacheTravellers(submission.flightRoutes);
    this.logger.info('placeAskOrder', submission.request.routes);
    const sent = await this.sender.send(
      {
        fingerprint: fingerprintOf(submission.flightRoutes, submission.request),
        message: '提交订单...',
        send: options => this.fillIn.placeOrder(submission.request, options),
      },
      context,
    );
    switch (sent.kind) {
      case 'placed':
        return this.waitForSeats(sent.orderId, submission, context);
      case 'refused':
        return this.refusals.showRefusedOrder(sent.error, submission, context.isPageActive());
      case 'unsure':
        return this.unconfirmedOrders.showNoResponse();
      case 'left':
    }
  }

  /** Polls until the seats of the new order are booked or refused, and shows the result. */
  private async waitForSeats(
    orderId: string,
    submission: OrderSubmission,
    { isPageActive, isSameUser }: SubmitContext,
  ): Promise<void> {
    try {
      const result$ = this.fillIn.pollingQueryBookingResult(orderId);
      const result = await firstValueFrom(result$.pipe(this.untilUserChange()));
      if (!isSameUser()) return;
      this.logger.info('processAskOrderResult', result);
      // While a failed booking is unconfirmed, the app asks about it before it sends a new one.
      const hasFailed = await this.showBookingResult(result, submission, isPageActive());
      if (hasFailed)
        void this.unconfirmedOrders.markFailed(
          fingerprintOf(submission.flightRoutes, submission.request),
          orderId,
        );
    } catch (error) {
      this.logger.warn('placeAskOrder', error);
      if (!isSameUser() || isExpiredLogin(error)) return;
      if (isPageActive()) await this.loading.dismiss();
      // The gateway has accepted the order: only the query of its seats has failed. So the alert leads to the
      // order, never to a new search.
      const reason = isRefusal(error) ? `${escapeHtml(error.message)}<br>` : '';
      const message = `${reason}订单已提交，请先查看订单，避免重复预订`;
      await this.submitLock.showOrderPlaced(this.urlsAndKeys.orderUrl(orderId), message);
    }
  }

  /**
   * Opens the new order or its payment, or shows why the booking failed. Returns true only if the booking
   * failed.
   */
  private async showBookingResult(
    { orderId, status, bookingResult }: FlightBookingResult,
    submission: OrderSubmission,
    isPageActive: boolean,
  ): Promise<boolean> {
    const { Booking, Success } = FlightBookingStatus;
    if (status === Success || status === Booking) {
      this.unconfirmedOrders.saveOrderId(orderId, fingerprintOf(submission.flightRoutes, submission.request));
      const isBooked = status === Success;
      const orderUrl = this.urlsAndKeys.orderUrl(orderId);
      const openOrder = () => this.router.backToOrder(orderUrl);
      // If the gateway hasn't booked the seats yet, the user can't pay. So the pay page doesn't open, but
      // the order page, where the user will see whether the seats were booked.
      const message = isBooked ? undefined : '订单已提交，正在订座，请在订单中查看结果';
      const openNextPage = isBooked ? () => this.openPayment(orderId) : openOrder;
      const hasOpened = isPageActive && (await this.loading.coverNavigation(openNextPage, true));
      if (!hasOpened) await this.submitLock.showOrderPlaced(orderUrl, message);
      else if (message) void this.toast.showToast(message);
      return false;
    }
    const reason = escapeHtml(bookingResult ?? '');
    const title = '订座失败';
    if (isPageActive) {
      await this.alert.showAlertWithSingleButton({
        title,
        message: [reason, '点击确定将重新为您查询机票'].filter(Boolean).join('，'),
        okText: '我知道了',
        backdropDismiss: false,
        okCallback: () => void this.refusals.searchAgain(submission),
      });
    } else await this.alert.showAlertWithSingleButton({ title, message: reason });
    return true;
  }

  private async openPayment(orderId: string): Promise<boolean> {
    const entry: FlightPayPageData = { orderId, from: 'fill' };
    await firstValueFrom(this.pageData.set(this.urlsAndKeys.payKey, entry));
    return this.router.push('pay');
  }
}
