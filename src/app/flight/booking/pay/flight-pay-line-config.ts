import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { OrderFlag, PayMode } from '@app/core/constants';
import type { FlightOrderDetail } from '../../shared/order-records';

/** Where the lines part when an order is paid. The routes of each line provide their own. */
export abstract class FlightPayLineConfig {
  /** How long the outcome page follows a payment that was reported, and has no result yet. */
  readonly followFor: number = 6000;
  /** How long a loaded order is held back. */
  readonly showAfter: number = 0;
  /** Official cards, paying units and the verification of who serves the state. */
  readonly showsIdentity: boolean = false;
  /** What an agreement with the airline has saved. */
  readonly showsSavings: boolean = false;
  /** A refused credit payment is told where it happened, not on the outcome page. */
  readonly tellsRefusal: boolean = true;

  /** Whether WeChat asks, at the tap on "支付", if it may send messages about the ticket. */
  offersNotices(_order: Pick<FlightOrderDetail, 'payMode'>): boolean {
    return true;
  }

  /** Ends without a mode when the order can't be paid now; the user has been told then. */
  abstract payMode(order: FlightOrderDetail): Observable<PayMode>;

  /** Whether the fare is confirmed once more before money moves. */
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
