import { Injectable } from '@angular/core';
import type { FlightOrderActionText } from '@app/core/constants';
import { forgetWithUser } from '@app/core/session/user-state';
import type { TrainOrder } from '../order-records';

/** Carries an order from its page to the application for a refund. */
@Injectable({ providedIn: 'root' })
export class TrainOperationService {
  operation?: FlightOrderActionText;
  order?: TrainOrder;

  constructor() {
    forgetWithUser(() => {
      this.operation = undefined;
      this.order = undefined;
    });
  }
}
