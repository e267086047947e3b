import { DestroyRef, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom, isObservable, of } from 'rxjs';
import type { PayMode } from '@app/core/constants';
import { isBusinessError, mayHaveSucceeded } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { type PayResult, isSettled, payResultOf } from './pay-result';
import { PayModalService } from './pay-modal.service';
import type { PayModalProps } from './sheet-records';

/**
 * - "settled": the order is paid, whatever the sheet has said.
 * - "closed": it can't be paid, not yet or not any more.
 * - "unsure": money may have moved, and the order doesn't tell yet. The next try asks it first.
 */
export type OrderPayResult = PayResult | { kind: 'settled' | 'closed' | 'unsure' };

/** An order as its payment needs to know it, whatever the product. */
export interface PayableOrder {
  payMode: PayMode;
  paymentAmount: number | string;
  paymentStatus?: string;
  canBePaid: boolean;
  /** Only its age keeps it from being paid: it waits for nobody's word, and nothing has ended it. */
  canBePaidSoon?: boolean;
}

/**
 * Pays the order of a page once. Needs `inject`. Let `ask` show the order that it finds:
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
  /** The last payment has gone through or failed: before anybody pays again the order has to tell. */
  private isInDoubt = false;

  /** From the tap until the payment has ended, whatever the end. */
  readonly isPaying = this.running.asReadonly();

  constructor(
    private readonly ask: () => Observable<Order>,
    private readonly canBePaid: (order: Order) => boolean,
  ) {}

  /**
   * Opens the sheet and answers how the payment has ended, also when the page has gone meanwhile. Nothing when another
   * one is running, and when `order` is a stream that ends without a value: its owner has told why.
   */
  async pay(order: PayModalProps | Observable<PayModalProps>): Promise<OrderPayResult | undefined> {
    if (this.running()) return undefined;
    this.running.set(true);
    try {
      return await this.payOnce(isObservable(order) ? order : of(order));
    } catch (error) {
      // The HTTP chain has told the user.
      this.logger.warn('pay', error);
      return undefined;
    } finally {
      this.running.set(false);
    }
  }

  /** For the return from another app, in which the user may have paid; undefined when the order didn't load. */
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
      // The page stays for a moment, until the next one has loaded.
      this.isInDoubt = result.kind === 'credit' || (result.kind === 'personal' && result.success);
      return result;
    }
    this.isInDoubt = true;
    const state = await this.look();
    if (state === 'settled') return { kind: state };
    if (!mayHaveSucceeded(result.error)) return result;
    // An order that is still open so soon proves nothing: the billing may be on its way.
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
