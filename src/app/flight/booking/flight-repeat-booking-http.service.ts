import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { RepeatFlightBookingQuery, RepeatFlightBookingResult } from '../shared/booking-records';

@Injectable({ providedIn: 'root' })
export class FlightRepeatBookingHttpService {
  /** Whether the passengers already have another flight at the same time. */
  readonly getRepeatFlightBooking = endpoint<RepeatFlightBookingResult, RepeatFlightBookingQuery>(
    '/front/v1/flight/getRepeatFlightBooking',
  );
}
