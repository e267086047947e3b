import { DestroyRef, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom, isObservable, of } from 'rxjs';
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
  /**
   * True if the order has perhaps been paid already, because the last payment succeeded or its result is
   * unknown. The next call of `pay` then loads the order first.
   */
  private isInDoubt = false;

  /** True from the tap on the pay button until the payment has ended. */
  readonly isPaying = this.running.asReadonly();

  constructor(
    private readonly ask: () => Observable<Order>,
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
   * Loads the order and returns true if it is paid. Returns undefined if it didn't load. For users who may
   * have paid in another app.
   */
  async isSettledNow(): Promise<boolean | undefined> {
    const state = await this.look();
    return state === 'unsure' ? undefined : state === 'settled';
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
      const order = await firstValueFrom(this.ask());
      if (isSettled(order)) return 'settled';
      return this.canBePaid(order) ? 'open' : 'closed';
    } catch (error) {
      this.logger.warn('look', error);
      return isBusinessError(error) ? 'closed' : 'unsure';
    }
  }
}
