import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, firstValueFrom, of } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { NewOrderSender } from '@app/booking/new-order-sender';
import { type SubmitContext, OrderSubmitLock } from '@app/booking/order-submit-lock';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import type { OrderFingerprint } from '@app/booking/order-fingerprint';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { isBusinessError, isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { TrainBookingRequest, TrainChangeRequest } from '../../booking-records';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainOverrunCheckService } from '../overrun/train-overrun-check.service';
import { type PendingTrainOrder, PendingTrainOrders } from './pending-train-orders.service';
import { RailVerificationService, isForAgents, orderingText } from './rail-verification.service';
import { type SeatsResult, hasNoSeats, TrainSeatOccupyService } from './train-seat-occupy.service';

const accountExpired = 3;

interface SubmitOptions {
  readonly fingerprint: OrderFingerprint;
  /**
   * When the search found the train, in milliseconds since 1970. Two equal searches can have the same `queryId`. If
   * the user cancels an order, searches again and books the same train, that is a new order.
   */
  readonly foundAt?: number;
  /** For how many seconds the app polls whether the railways have assigned the seats. */
  readonly waitTime: number;
  readonly destroyed$: Observable<unknown>;
  /** Runs before a new order is sent, for example to load a missing fee. If it emits false, nothing is sent. */
  readonly preOrderChecks$?: Observable<boolean>;
}
export interface BookingOptions extends SubmitOptions {
  readonly wasGreenChannel: boolean;
}
export interface ChangeOptions extends SubmitOptions {
  /** The 12306 account that bought the tickets. Only this account can change them. */
  readonly loginUsername?: string;
}

/** A booking or ticket change, with everything that is needed to send it and to poll for its seats. */
interface OrderSubmission extends Omit<PendingTrainOrder, 'tempOrderId'> {
  readonly fingerprint: OrderFingerprint;
  readonly waitTime: number;
  readonly loginUsername?: string;
  /** Text of the overlay while the order is being sent. */
  readonly text: string;
  readonly send: (options: RequestOptions) => Observable<string>;
  /**
   * True if customer service buys the tickets by hand. If that takes longer than `waitTime`, the app refers
   * the user to the order list.
   */
  readonly isByAgents?: boolean;
  /**
   * Text of the alert that opens if the railways take too long to assign the seats. It names the button that
   * continues the wait, and the risk of choosing another train.
   */
  readonly adviceIfLate: string;
  /**
   * Called if the railways refuse the booking. Asks the user whether customer service should buy the tickets
   * by hand. Returns the booking for customer service, or undefined if the user declines.
   *
   * Ticket changes don't have this function, because customer service doesn't handle them.
   */
  readonly askToUseAgents?: (reason: string) => Promise<OrderSubmission | undefined>;
}
type Placed = OrderSubmission & PendingTrainOrder;

/**
 * Text by which a repeated order is recognised. It leaves out the values that may differ when the user tries
 * again: policy reasons, 12306 account, and whether customer service buys the tickets.
 */
const contentOf = (request: TrainBookingRequest, { foundAt }: SubmitOptions): string =>
  JSON.stringify({
    ...request,
    foundAt,
    loginUsername: undefined,
    turnToManualBooking: undefined,
    passengers: request.passengers.map(one => ({ ...one, overrunReasonText: undefined })),
  });

/**
 * Books or changes train tickets: checks the travel policy, has the passengers verified, sends the order and
 * polls for its seats. The user always sees the result, and is asked before a second order for the same trip.
 */
@Injectable() // provided by the page
export class TrainPlaceOrderService {
  private readonly logger = getLogger('TrainFillOrderService');
  private readonly submitLock = inject(OrderSubmitLock);
  private readonly pendingOrders = inject<PendingTrainOrders<Placed>>(PendingTrainOrders);
  private readonly sender = inject(NewOrderSender);
  private readonly unconfirmedOrders = inject(UnconfirmedOrdersService);
  private readonly centre = inject(OrderCentreService);
  private readonly overrun = inject(TrainOverrunCheckService);
  private readonly verification = inject(RailVerificationService);
  private readonly accounts = inject(Train12306AccountService);
  private readonly seats = inject(TrainSeatOccupyService);
  private readonly http = inject(TrainOrderHttpService);
  private readonly login = inject(RailLoginModalService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  private readonly accountReloads = new Subject<void>();
  /** Emits when the 12306 account may have changed or its login has expired. The form then reloads it. */
  readonly reloadRailAccount$ = this.accountReloads.asObservable();

  /** Places a new booking. Does nothing while another submission runs. */
  book(request: TrainBookingRequest, bookingOptions: BookingOptions): void {
    const order = { queryId: request.route.queryId, content: contentOf(request, bookingOptions) };
    this.run(bookingOptions, order, async isPageActive => {
      const explained = await this.overrun.collectReasons(
        request,
        bookingOptions.wasGreenChannel,
        isPageActive,
      );
      const ready = explained && isPageActive() && (await this.withAccount(explained));
      if (!ready || !isPageActive()) return undefined;
      const verified = await this.verification.verifyPassengers(ready, isPageActive);
      return verified && this.bookingOf(verified, bookingOptions);
    });
  }

  change(request: TrainChangeRequest, changeOptions: ChangeOptions): void {
    const submission: OrderSubmission = {
      queryId: request.route.queryId,
      content: JSON.stringify({ ...request, feeKey: undefined, foundAt: changeOptions.foundAt }),
      fingerprint: changeOptions.fingerprint,
      waitTime: changeOptions.waitTime,
      loginUsername: changeOptions.loginUsername,
      text: '正在提交改签申请...',
      adviceIfLate: '改签仍可能成功。要继续等待，请留在本页，再点“确认改签”。改选其他车次前，请先查看订单',
      send: options => this.http.applyChange(request, undefined, options),
    };
    this.run(changeOptions, submission, async () => submission);
  }

  private run(
    { preOrderChecks$ = of(true), fingerprint, destroyed$ }: SubmitOptions,
    order: Pick<OrderSubmission, 'queryId' | 'content'>,
    prepare: (isPageActive: () => boolean) => Promise<OrderSubmission | undefined>,
  ): void {
    // If the gateway has already accepted the same order (`pendingOrders`), the app only polls for its seats
    // again. That needs no checks. For any other order, `preventDuplicate` asks the user about an unconfirmed one for
    // the same trip.
    const all$ = this.pendingOrders.of(order.content)
      ? of(true)
      : confirmAll(
          () => preOrderChecks$,
          () => this.unconfirmedOrders.preventDuplicate(fingerprint, 'train-detail'),
        );
    this.submitLock.run(all$, destroyed$, async context => {
      const { isPageActive } = context;
      const earlier = this.pendingOrders.of(order.content);
      // An earlier submission of this order is still pending: poll for its seats again instead of sending a
      // second order.
      if (earlier) return this.follow({ ...earlier, ...order }, context);
      try {
        const submission = await prepare(isPageActive);
        if (submission && isPageActive()) await this.place(submission, context);
      } catch (error) {
        // No order has been sent yet, so the user can submit the form again. The login of the 12306 account
        // may have expired: the form reloads the account. Or the search result has expired: the seat page and
        // the train list then search again.
        this.logger.warn('prepareOrder', error);
        if (!isRefusal(error)) return;
        this.pendingOrders.markOutdated(order.queryId);
        if (isPageActive()) this.showRefusal(error);
      }
    });
  }

  private bookingOf(request: TrainBookingRequest, bookingOptions: BookingOptions): OrderSubmission {
    return {
      queryId: request.route.queryId,
      content: contentOf(request, bookingOptions),
      fingerprint: bookingOptions.fingerprint,
      waitTime: bookingOptions.waitTime,
      text: orderingText,
      isByAgents: request.turnToManualBooking,
      adviceIfLate: '仍可能订到座位。要继续等待，请留在本页，再点“去付款”。改选其他车次，可能重复占座',
      send: options => this.http.placeOrder(request, undefined, options),
      askToUseAgents: async reason => {
        const forAgents = await this.verification.askToUseAgents(request, reason);
        return forAgents && this.bookingOf(forAgents, bookingOptions);
      },
    };
  }

  private async place(submission: OrderSubmission, context: SubmitContext): Promise<void> {
    const { fingerprint, text: message, send } = submission;
    const sent = await this.sender.send({ fingerprint, message, send }, context);
    switch (sent.kind) {
      case 'placed': {
        const placed = { ...submission, tempOrderId: sent.orderId };
        this.pendingOrders.keep(placed);
        if (context.isPageActive()) await this.loading.dismiss();
        return this.follow(placed, context);
      }
      case 'refused':
        return this.showBookingError(sent.error, submission, context);
      case 'unsure':
        return this.unconfirmedOrders.showNoResponse();
      case 'left':
    }
  }

  private async showBookingError(
    error: unknown,
    submission: OrderSubmission,
    context: SubmitContext,
  ): Promise<void> {
    this.pendingOrders.forget(submission);
    if (isForAgents(error)) return this.offerAgents(error.message, submission, context);
    const isLoggedOut = isBusinessError(error) && error.code === accountExpired;
    if (isLoggedOut && submission.loginUsername && context.isPageActive())
      await this.logIn(submission.loginUsername);
    else this.showRefusal(error);
  }

  private showRefusal(error: unknown): void {
    this.accountReloads.next();
    // The HTTP interceptors have already shown any error that isn't a business error.
    if (isBusinessError(error)) void this.toast.showToast(error.message);
  }

  /**
   * Polls until the order has seats, has failed, or `waitTime` is over. If the order has seats, opens its pay
   * page. If not, shows what the user can do next.
   */
  private async follow(placement: Placed, context: SubmitContext): Promise<void> {
    const { tempOrderId, waitTime, fingerprint } = placement;
    const result = await this.seats.queryOccupyStatus(tempOrderId, waitTime, context);
    if (!context.isSameUser()) return;
    this.logger.info('queryOccupyStatus', result);
    if (hasNoSeats(result)) {
      this.pendingOrders.forget(placement);
      void this.unconfirmedOrders.markFailed(fingerprint);
    }
    if (result.kind === 'held') this.unconfirmedOrders.saveOrderId(result.orderId, fingerprint);
    if (!context.isPageActive()) return this.showResultElsewhere(result);
    switch (result.kind) {
      case 'held': {
        const { orderId } = result;
        const openPayment = () => this.router.push('pay', { queryParams: { orderId } });
        if (!(await this.loading.coverNavigation(openPayment, true))) await this.showResultElsewhere(result);
        return;
      }
      case 'failed':
        return this.offerAgents(result.message || '占座失败', placement, context);
      case 'unverified':
        void this.toast.showToast(result.message);
        await this.logIn(placement.loginUsername);
        return;
      case 'cancelled':
        void this.toast.showToast(result.message || '订单已取消');
        return;
      case 'late':
        return placement.isByAgents
          ? this.unconfirmedOrders.offerOrderList({
              title: '订单已提交',
              message: '客服正在代订，订到后需限时支付，请留意订单',
              noText: '留在本页',
            })
          : this.offerOtherTrains('订座超时', placement);
      case 'railTimeout':
        return this.offerOtherTrains(result.message, placement);
      case 'pollFailed':
        // Stop polling for this order: the gateway would return the same error again.
        this.pendingOrders.forget(placement);
        return this.unconfirmedOrders.offerOrderList({
          message: `${escapeHtml(result.message)}<br>请先查看订单，避免重复预订`,
        });
    }
  }

  /**
   * Shows the result of an order as an alert. Called if the app can't open the next page or dialog, for
   * example because the user has left the booking form.
   */
  private async showResultElsewhere(result: SeatsResult): Promise<void> {
    if (result.kind === 'signedOut') return;
    if (result.kind === 'held') {
      await this.submitLock.showOrderPlaced(await this.centre.urlOf('train-detail', result.orderId));
    } else if (hasNoSeats(result)) {
      const message = escapeHtml(result.message);
      await this.alert.showAlertWithSingleButton({ title: '订座失败', message });
    } else {
      await this.unconfirmedOrders.showNoResponse();
    }
  }

  private async offerAgents(
    reason: string,
    submission: OrderSubmission,
    context: SubmitContext,
  ): Promise<void> {
    const { askToUseAgents } = submission;
    if (!askToUseAgents || !context.isPageActive())
      return this.showResultElsewhere({ kind: 'failed', message: reason });
    const next = await askToUseAgents(reason);
    if (next && context.isPageActive()) await this.place(next, context);
  }

  /**
   * Called when the app has stopped polling for an order that may still get seats. The user can stay on the
   * form and submit the order again, which continues the polling, or choose another train.
   */
  private offerOtherTrains(title: string, { adviceIfLate }: OrderSubmission): Promise<void> {
    return this.alert.showAlertWithCustomOptions({
      title,
      message: adviceIfLate,
      backdropDismiss: false,
      noText: '留在本页',
      okText: '重新选车次',
      okCallback: () => void this.router.navigateBack('train-list', '', true),
    });
  }

  /**
   * Adds the user's 12306 account to the order request if the form hasn't loaded it yet. If there is none,
   * opens the login and returns undefined: the user then submits the form again.
   */
  private async withAccount(request: TrainBookingRequest): Promise<TrainBookingRequest | undefined> {
    if (!request.placeBySelf || request.loginUsername || request.turnToManualBooking) return request;
    const account = await firstValueFrom(
      this.loading.cover('加载中···', this.accounts.getTrainCurrentAccountInfo()),
    );
    if (account) return { ...request, loginUsername: account.loginUsername };
    if (await this.logIn()) void this.toast.showToast('订单尚未提交，请再点“去付款”');
    return undefined;
  }

  /** Returns true if the user has logged in, or has asked customer service to buy the tickets. */
  private async logIn(loginUsername?: string): Promise<boolean> {
    const canContinue = await this.login.open(loginUsername);
    // Reload the 12306 account even if the user hasn't logged in: the login modal also has a button to delete
    // accounts.
    this.accountReloads.next();
    return canContinue;
  }
}
