import { Injectable } from '@angular/core';
import { endpointWith } from '@app/core/http/endpoint';
import type { HotelOrder } from './order-records';

@Injectable({ providedIn: 'root' })
export class HotelOrderQueryHttpService {
  readonly getDetail = endpointWith<HotelOrder>('/front/v1/hotel/getOrderDetail?orderId=');
}
