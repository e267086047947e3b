import { DestroyRef, inject, signal } from '@angular/core';
import {
  EMPTY,
  type Observable,
  Subject,
  catchError,
  filter,
  firstValueFrom,
  isObservable,
  of,
  switchMap,
  take,
} from 'rxjs';
import type { PayMode } from '@app/core/constants';
import { isBusinessError, mayHaveSucceeded } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { type PayResult, isSettled, payResultOf } from './pay-result';
import { PayModalService } from './pay-modal.service';
import type { PayModalProps } from './sheet-records';

/**
 * `PayResult` is the result that the pay sheet returned. The other kinds come from a look at the order:
 * - "settled": the order is paid.
 * - "closed": the order can't be paid now.
 * - "unsure": the app doesn't know whether the order is paid.
 */
export type OrderPayResult = PayResult | { kind: 'settled' | 'closed' | 'unsure' };

/** The fields of an order that its payment needs, for all products. */
export interface PayableOrder {
  payMode: PayMode;
  paymentAmount: number | string;
  paymentStatus?: string;
  canBePaid: boolean;
  /** True if the order was placed a moment ago and can probably be paid in a few seconds. */
  canBePaidSoon?: boolean;
}

/**
 * Pays the order of a page, one payment at a time. Must be created in an injection context. The first
 * argument loads the order and shows it on the page. The second returns whether the order can be paid:
 *
 *     private readonly payment = new OrderPayment(
 *       () => this.http.getDetail(this.orderId).pipe(tap(order => this.order.show(order))),
 *       order => order.canBePaid,
 *     );
 */
export class OrderPayment<Order extends { paymentStatus?: string }> {
  private readonly logger = getLogger('OrderPayment');
  private readonly sheets = inject(PayModalService);
  private readonly destroyed = inject(DestroyRef);
  private readonly running = signal(false);
  /** Emits when the user has closed the pay sheet without paying. */
  private readonly closedUnpaid = new Subject<void>();
  /**
   * True if the order has perhaps been paid already, because the last payment succeeded or its result is
   * unknown. The next call of `pay` then loads the order first.
   */
  private isInDoubt = false;

  /** True from the tap on the pay button until the payment has ended. */
  readonly isPaying = this.running.asReadonly();

  constructor(
    private readonly loadOrder: () => Observable<Order>,
    private readonly canBePaid: (order: Order) => boolean,
  ) {}

  /**
   * Opens the pay sheet and returns the result, also if the user closes the sheet without paying. Returns
   * undefined if another payment is running, if the user has left the page, or after an error, which the user
   * has already seen.
   */
  async pay(order: PayModalProps | Observable<PayModalProps>): Promise<OrderPayResult | undefined> {
    if (this.running()) return undefined;
    this.running.set(true);
    try {
      return await this.payOnce(isObservable(order) ? order : of(order));
    } catch (error) {
      // The HTTP interceptors have shown the error.
      this.logger.warn('pay', error);
      return undefined;
    } finally {
      this.running.set(false);
    }
  }

  /**
   * Loads the order whenever `returned$` emits, because the user may have paid it in another app, and emits it
   * if it is paid. While the pay sheet is open, waits until the user has closed it without paying. `onError`
   * gets the error if the order doesn't load.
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
      filter(order => isSettled(order)),
    );
  }

  private async payOnce(order$: Observable<PayModalProps>): Promise<OrderPayResult | undefined> {
    if (this.isInDoubt) {
      const state = await this.look();
      if (state !== 'open') return { kind: state };
      this.isInDoubt = false;
    }
    const order = await firstValueFrom(order$, { defaultValue: undefined });
    if (!order || this.destroyed.destroyed) return undefined;
    const result = payResultOf(order.payMode, await firstValueFrom(this.sheets.showPayModal(order)));
    if (result.kind !== 'refused') {
      // After a successful payment, the page with the pay button stays open until the result page has loaded.
      // If the user taps the button again meanwhile, `pay` must first check whether the order is paid.
      this.isInDoubt = result.kind === 'credit' || (result.kind === 'personal' && result.success);
      if (result.kind === 'left') this.closedUnpaid.next();
      return result;
    }
    this.isInDoubt = true;
    const state = await this.look();
    if (state === 'settled') return { kind: state };
    if (!mayHaveSucceeded(result.error)) return result;
    // If the order still looks unpaid, return "unsure": the gateway may not have finished the payment yet.
    return { kind: state === 'closed' ? state : 'unsure' };
  }

  private async look(): Promise<'open' | 'settled' | 'closed' | 'unsure'> {
    try {
      const order = await firstValueFrom(this.loadOrder());
      if (isSettled(order)) return 'settled';
      return this.canBePaid(order) ? 'open' : 'closed';
    } catch (error) {
      this.logger.warn('look', error);
      return isBusinessError(error) ? 'closed' : 'unsure';
    }
  }
}
