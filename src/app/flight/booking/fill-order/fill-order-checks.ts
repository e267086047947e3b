import { Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { Missing } from './basic-check';
import type { OrderSubmission } from './booking-conflict.service';

/** Where the lines part between the wish to pay and the order. */
@Injectable()
export abstract class FillOrderChecks {
  /** Whatever has to be known before the form is read. */
  prepare(): Observable<boolean> {
    return of(true);
  }

  /** What is missing beside the things that every line asks for. */
  missing(): Missing {
    return {};
  }

  /** Why the travel policy was not kept, as far as the fill order itself has asked. */
  reasons(): OverrunReasonTexts {
    return {};
  }

  /** Asked one after the other; each tells the user itself, and its "no" ends the attempt. */
  abstract questions(submission: OrderSubmission): (() => Observable<boolean>)[];

  /** Asked last: whether the passengers may fly, whatever else they have booked. */
  abstract askBookings(submission: OrderSubmission): Observable<boolean>;
}
