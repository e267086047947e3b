import { DestroyRef, inject, signal } from '@angular/core';
import {
  EMPTY,
  EmptyError,
  type Observable,
  Subject,
  catchError,
  defer,
  filter,
  firstValueFrom,
  isObservable,
  map,
  of,
  repeat,
  switchMap,
  take,
  takeLast,
  takeWhile,
  tap,
  throwIfEmpty,
  timer,
} from 'rxjs';
import { PayMode, PaymentResultStatus } from '@app/core/constants';
import { LoadingService } from '@app/core/feedback/loading.service';
import type { RequestOptions } from '@app/core/http/api-http-client';
import { failureKindOf, isExpiredLogin, isRefusal } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange } from '@app/core/session/user-state';
import { type PayResult, type PaymentState, isSettled, payResultOf } from './pay-result';
import { PayModalService } from './pay-modal.service';
import type { PayModalProps } from './sheet-records';
import { PerhapsPaidOrders } from './perhaps-paid-orders';

/**
 * `PayResult` is the result that the pay sheet returned. A look at the order may also show that it is settled, or
 * return one of the other kinds:
 * - "closed": the order can't be paid now.
 * - "unsure": the app doesn't know whether the order is paid.
 */
export type OrderPayResult = PayResult | { kind: 'closed' | 'unsure' };

/**
 * The order to pay, as the gateway sends it: an order without `payMode` is paid on the organisation's credit,
 * and one without `price` costs nothing. If `payMode` is an observable that completes without a value, the
 * order can't be paid.
 */
export type OrderToPay = Omit<PayModalProps, 'payMode' | 'price'> & {
  payMode?: PayMode | Observable<PayMode | undefined>;
  price?: PayModalProps['price'];
};

/**
 * How long the app loads an order again and again after a payment without a response, or after one that the
 * order doesn't show yet. By then, the gateway has usually finished the payment.
 */
const pollLimitMs = 5000;

/** The fields of an order that its payment needs, for all products. */
export interface PayableOrder extends PaymentState {
  payMode?: PayMode;
  paymentAmount?: number | string;
  canBePaid: boolean;
}

/**
 * Pays the order of a page, one payment at a time. Must be created in an injection context. The first
 * argument loads the order and shows it on the page. The second returns whether the order can be paid:
 *
 *     private readonly payment = new OrderPayment(
 *       options => this.http.getDetail(this.orderId, options).pipe(tap(order => this.order.show(order))),
 *       order => order.canBePaid,
 *     );
 */
export class OrderPayment<Order extends PaymentState> {
  private readonly logger = getLogger('OrderPayment');
  private readonly sheets = inject(PayModalService);
  private readonly perhapsPaid = inject(PerhapsPaidOrders);
  private readonly loading = inject(LoadingService);
  private readonly destroyed = inject(DestroyRef);
  private readonly untilUserChange = takeUntilUserChange();
  private readonly running = signal(false);
  private readonly unknown = signal(false);
  /** Emits when the user has closed the pay sheet without paying. */
  private readonly closedUnpaid = new Subject<void>();
  /** True from the tap on the pay button until the payment has ended. */
  readonly isPaying = this.running.asReadonly();
  /** True after a payment without a response, until the order has loaded again, paid or not. */
  readonly isResultUnknown = this.unknown.asReadonly();

  constructor(
    private readonly loadOrder: (options?: RequestOptions) => Observable<Order>,
    private readonly canBePaid: (order: Order) => boolean,
  ) {}

  /**
   * Opens the pay sheet and returns the result, also if the user closes the sheet without paying. Returns
   * undefined if another payment is running, if the user has left the page, or after an error, which the user
   * has already seen.
   */
  async pay(order: OrderToPay): Promise<OrderPayResult | undefined> {
    if (this.running()) return undefined;
    this.running.set(true);
    try {
      const result = await this.payOnce(order);
      this.unknown.set(result?.kind === 'unsure');
      return result;
    } catch (error) {
      // The HTTP interceptors have shown the error.
      this.logger.warn('pay', error);
      return undefined;
    } finally {
      this.running.set(false);
    }
  }

  /**
   * Loads the order whenever `returned$` emits, because the user may have paid it in another app, and emits
   * it if it is paid. While the pay sheet is open, waits until the user has closed it without paying.
   * `onError` gets the error if the order doesn't load.
   */
  watchReturns(returned$: Observable<void>, onError?: (error: unknown) => void): Observable<Order> {
    return returned$.pipe(
      switchMap(() => (this.running() ? this.closedUnpaid.pipe(take(1)) : of(undefined))),
      switchMap(() =>
        this.loadOrder().pipe(
          take(1),
          catchError((error: unknown) => {
            this.logger.warn('watchReturns', error);
            onError?.(error);
            return EMPTY;
          }),
        ),
      ),
      tap(() => this.unknown.set(false)),
      filter(order => isSettled(order)),
    );
  }

  private async payOnce(order: OrderToPay): Promise<OrderPayResult | undefined> {
    const { orderId } = order;
    if (this.perhapsPaid.isJustPaid(orderId)) {
      return { kind: (await this.look(pollLimitMs)) === 'settled' ? 'settled' : 'unsure' };
    }
    if (this.perhapsPaid.has(orderId)) {
      const state = await this.look();
      if (state !== 'open') return { kind: state };
    }
    const payMode$ = isObservable(order.payMode) ? order.payMode : of(order.payMode);
    const payMode = await firstValueFrom(payMode$.pipe(map(mode => mode || PayMode.CorpCredit)), {
      defaultValue: undefined,
    });
    if (!payMode || this.destroyed.destroyed) return undefined;
    const result = payResultOf(
      payMode,
      await firstValueFrom(this.sheets.showPayModal({ ...order, payMode, price: order.price ?? 0 })),
    );
    if (result.kind !== 'failed') {
      // After a successful payment, the page with the pay button stays open until the result page has loaded.
      // If the user taps the button again meanwhile, `pay` must first check whether the order is paid.
      if (result.kind === 'credit') this.perhapsPaid.add(orderId);
      if (result.kind === 'settled') this.perhapsPaid.add(orderId, true);
      if (result.kind === 'personal' && result.success) {
        const isUnknown = result.status === PaymentResultStatus.PAYING;
        this.perhapsPaid.add(orderId, !isUnknown);
        if (isUnknown) this.perhapsPaid.saveTransactionId(orderId, result.transactionId);
      }
      if (result.kind === 'left') this.closedUnpaid.next();
      return result;
    }
    this.perhapsPaid.add(orderId);
    const failure = failureKindOf(result.error);
    const state = await this.look(failure === 'lost' ? pollLimitMs : 0);
    if (state === 'settled') return { kind: state };
    // The order may be paid although it looks unpaid: the gateway may not have finished the payment yet.
    if (failure === 'lost') return { kind: 'unsure' };
    // The pay sheet has shown the reason. After a fault of the gateway, only the order shows whether it is paid.
    return state === 'open' || failure === 'refused' ? result : { kind: state };
  }

  /**
   * Loads the order under an overlay. Until it is paid, loads it again every second, for up to `limitMs`
   * milliseconds. Returns the last order that has loaded. Failed loads count only if none has succeeded by then.
   */
  load(message: string, limitMs = 0): Promise<Order> {
    const end = Date.now() + limitMs;
    let failure: unknown = new Error('The order has no data.');
    const order$ = defer(() => this.loadOrder(skipErrorPopup('all'))).pipe(
      take(1),
      catchError((error: unknown) => {
        if (isExpiredLogin(error)) throw error;
        this.logger.warn('load', error);
        failure = error;
        return EMPTY;
      }),
      repeat({ delay: () => (Date.now() < end ? timer(1000) : EMPTY) }),
      takeWhile(order => !isSettled(order), true),
      takeLast(1),
      throwIfEmpty(() => failure),
      // The next user must neither load the order nor see anything about it.
      this.untilUserChange(),
    );
    return firstValueFrom(this.loading.cover(message, order$));
  }

  /** Loads the order and returns whether it is paid. Until it is, loads it again for up to `limitMs`. */
  private async look(limitMs = 0): Promise<'open' | 'settled' | 'closed' | 'unsure'> {
    try {
      const order = await this.load('正在查询支付结果...', limitMs);
      if (isSettled(order)) return 'settled';
      return this.canBePaid(order) ? 'open' : 'closed';
    } catch (error) {
      // The sign-in page opens or another identity has taken over, so `pay` must return nothing about the order.
      if (isExpiredLogin(error) || error instanceof EmptyError) throw error;
      return isRefusal(error) ? 'closed' : 'unsure';
    }
  }
}
