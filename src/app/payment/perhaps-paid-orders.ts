import { Injectable } from '@angular/core';
import { includesId } from '@app/core/navigation/same-id';
import { userState } from '@app/core/session/user-state';

/**
 * The orders that the user has perhaps paid already: the last payment has succeeded or may have succeeded, or
 * a payment on the organisation's credit has failed in any way. Before another payment, each page must load
 * such an order again: the page may still show it as unpaid.
 */
@Injectable({ providedIn: 'root' })
export class PerhapsPaidOrders {
  private readonly orderIds = userState<readonly string[]>([]);

  has(orderId: string): boolean {
    return includesId(this.orderIds.value, orderId);
  }

  add(orderId: string): void {
    this.orderIds.next([...this.orderIds.value, orderId]);
  }
}
