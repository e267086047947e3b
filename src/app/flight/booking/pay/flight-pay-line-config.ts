import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { OrderFlag, PayMode } from '@app/core/constants';
import type { FlightOrderDetail } from '../../shared/order-records';

/** What differs between corporate and government orders when they are paid. Each route provides its own. */
export abstract class FlightPayLineConfig {
  /**
   * How long the result page polls for a payment that was reported but has no result yet, in milliseconds.
   */
  readonly followFor: number = 6000;
  /** Delay before the pay page shows its order for the first time, in milliseconds. */
  readonly showAfter: number = 0;
  /** Whether the pay page shows official cards, paying units and the verification of civil servants. */
  readonly showsIdentity: boolean = false;
  /** Whether the pay page shows what an airline agreement has saved. */
  readonly showsSavings: boolean = false;
  /** Whether the pay page itself shows why a credit payment was refused; otherwise the result page does. */
  readonly tellsRefusal: boolean = true;

  /** Whether WeChat asks, at the tap on "支付", if it may send messages about the ticket. */
  offersNotices(_order: Pick<FlightOrderDetail, 'payMode'>): boolean {
    return true;
  }

  /** Completes without a mode if the order can't be paid now; the user has seen the reason by then. */
  abstract payMode(order: FlightOrderDetail): Observable<PayMode>;

  /** Whether the gateway has to confirm the fare again before the payment. */
  needsPriceCheck(order: FlightOrderDetail): boolean {
    return order.orderFlag !== OrderFlag.change;
  }
}

@Injectable()
export class TmcFlightPayLineConfig extends FlightPayLineConfig {
  override readonly showsSavings = true;

  override offersNotices({ payMode }: Pick<FlightOrderDetail, 'payMode'>): boolean {
    return payMode === PayMode.Personally;
  }

  payMode(order: FlightOrderDetail): Observable<PayMode> {
    return of(order.payMode);
  }
}
