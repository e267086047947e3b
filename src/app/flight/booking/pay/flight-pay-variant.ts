import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { OrderFlag, PayMode } from '@app/core/constants';
import type { FlightOrderDetail } from '../../shared/order-records';

/** The differences between corporate and government users on the pay page of flights and on the result page. */
export abstract class FlightPayVariant {
  /** How long the result page polls for the result of a payment that the user has made, in milliseconds. */
  readonly resultPollingMs: number = 6000;
  readonly firstShowDelayMs: number = 0;
  /** Whether the pay page shows official cards, paying units and the verification of civil servants. */
  readonly showsIdentity: boolean = false;
  /** Whether the result page shows how much an airline agreement has saved on a business trip. */
  readonly showsSavings: boolean = false;
  /** Whether the pay page itself shows why a credit payment was refused; otherwise the result page does. */
  readonly showsCreditPaymentError: boolean = true;

  /** Whether WeChat asks, at the tap on "支付", if it may send messages about the ticket. */
  offersNotices(_order: Pick<FlightOrderDetail, 'payMode'>): boolean {
    return true;
  }

  /**
   * Emits how the order is paid, such as on the organisation's credit. If it can't be paid now, shows the
   * reason and completes without a value.
   */
  abstract payMode(order: FlightOrderDetail): Observable<PayMode>;

  /** Whether the gateway has to confirm the order's fare again before the payment. */
  needsPriceCheck(order: FlightOrderDetail): boolean {
    return order.orderFlag !== OrderFlag.change;
  }
}

@Injectable()
export class TmcFlightPayVariant extends FlightPayVariant {
  override readonly showsSavings = true;

  override offersNotices({ payMode }: Pick<FlightOrderDetail, 'payMode'>): boolean {
    return payMode === PayMode.Personally;
  }

  payMode(order: FlightOrderDetail): Observable<PayMode> {
    return of(order.payMode);
  }
}
