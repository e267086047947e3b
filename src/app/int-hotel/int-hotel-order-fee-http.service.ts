import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { Amount } from './records';

const path = '/front/v1/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelOrderFeeHttpService {
  /**
   * Returns the agency's fee for a booking. Like the fee for a refund below, it is for one room and night.
   */
  readonly getBookingServiceFee = endpoint<Amount>(path + 'getBookingServiceFee');
  readonly getReturningServiceFee = endpoint<Amount>(path + 'getReturningServiceFee');
}
