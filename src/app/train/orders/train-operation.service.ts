import { Injectable } from '@angular/core';
import { isSameId } from '@app/core/navigation/same-id';
import { onUserChange } from '@app/core/session/user-state';
import type { TrainOrder } from '../order-records';

/** Passes a train order from its detail page to the refund page. */
@Injectable({ providedIn: 'root' })
export class TrainOperationService {
  private order?: TrainOrder;

  constructor() {
    onUserChange(() => (this.order = undefined));
  }

  keep(order?: TrainOrder): void {
    this.order = order;
  }

  /** The order from the detail page. Undefined after a reload, or if another order was opened since. */
  orderOf(orderId: string | null): TrainOrder | undefined {
    return isSameId(this.order?.id, orderId) ? this.order : undefined;
  }
}
