import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { Amount } from './records';

const path = '/front/v1/intHotel/';

@Injectable({ providedIn: 'root' })
export class IntHotelOrderFeeHttpService {
  /** The service fee (系统使用费) of a booking; below, that of a refund. Both are for one room and night. */
  readonly getBookingServiceFee = endpoint<Amount>(path + 'getBookingServiceFee');
  readonly getReturningServiceFee = endpoint<Amount>(path + 'getReturningServiceFee');
}
