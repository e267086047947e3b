import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { FlightBookingRequest, FlightBookingResult } from '../shared/booking-records';

const base = '/front/v1/flight/';

@Injectable({ providedIn: 'root' })
export class FlightBookingHttpService {
  /** Returns the id of the new order, whose seats aren't booked yet. */
  readonly placeOrder = endpoint<string, FlightBookingRequest>(base + 'placeOrder');

  readonly queryBookingResult = endpointWith<Omit<FlightBookingResult, 'orderId'>>(
    base + 'queryBookingResult?orderId=',
  );

  // Unused here: the app sends some of these requests through other services.
  readonly checkProtocolWhitelist = endpoint(base + 'checkProtocolWhitelist');
  readonly getOverrunInfo = endpoint(base + 'getOverrunInfo');
  readonly registerCzMember = endpoint(base + 'registerCzMember');
}
