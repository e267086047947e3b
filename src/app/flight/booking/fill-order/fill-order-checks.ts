import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { Missing } from './basic-check';
import type { OrderSubmission } from './booking-conflict.service';

/**
 * Checks between the tap on the pay button and the order request; corporate and government bookings differ.
 */
@Injectable()
export abstract class FillOrderChecks {
  /** Runs before the form is read; `false` stops the order. */
  prepare(): Observable<boolean> {
    return of(true);
  }

  /** Missing fields that only corporate or only government bookings require. */
  missing(): Missing {
    return {};
  }

  /** Reasons for policy violations, if the booking form itself has asked for them. */
  reasons(): OverrunReasonTexts {
    return {};
  }

  /** Run one after the other. Each shows its own message, and `false` stops the order. */
  abstract questions(submission: OrderSubmission): (() => Observable<boolean>)[];

  /** Runs last: whether the passengers may fly despite their other bookings. */
  abstract askBookings(submission: OrderSubmission): Observable<boolean>;
}
