import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { Missing } from './fill-order-errors';
import type { OrderSubmission } from './booking-conflict.service';

/**
 * Checks between the tap on the pay button and the order request; corporate and government bookings differ.
 */
@Injectable()
export abstract class FillOrderChecks {
  /** Runs before the booking form is validated. If it emits `false`, the order isn't sent. */
  prepare(): Observable<boolean> {
    return of(true);
  }

  /** Missing fields that only corporate or only government bookings require. */
  missing(): Missing {
    return {};
  }

  /**
   * The user's reasons for exceeding the travel policy. Only government users give them in the booking form.
   * Corporate users give them later, on the page `overrun`.
   */
  reasons(): OverrunReasonTexts {
    return {};
  }

  /**
   * The checks before the order is sent, one after the other. Each shows its own message; `false` stops the
   * order.
   */
  abstract preOrderChecks(submission: OrderSubmission): (() => Observable<boolean>)[];

  /**
   * The last check before the order is sent. Emits `false` if other bookings of the passengers prevent this
   * one.
   */
  abstract checkBookings(submission: OrderSubmission): Observable<boolean>;
}
