import { Injectable } from '@angular/core';
import { isSameId } from '@app/core/navigation/same-id';
import { onUserChange } from '@app/core/session/user-state';
import type { TrainOrder } from '../order-records';

/** Carries an order from its page to the application for a refund. */
@Injectable({ providedIn: 'root' })
export class TrainOperationService {
  private order?: TrainOrder;

  constructor() {
    onUserChange(() => (this.order = undefined));
  }

  keep(order?: TrainOrder): void {
    this.order = order;
  }

  /** Nothing when another order was opened since, or after a new start of the app. */
  orderOf(orderId: string | null): TrainOrder | undefined {
    return isSameId(this.order?.id, orderId) ? this.order : undefined;
  }
}
