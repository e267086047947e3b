/*
 * Offers one request, which gets the audit information of an order by its id.
 */
import { Injectable } from '@angular/core';
import { endpointWith } from '@app/core/http/endpoint';
import type { HotelOrderAuditInfo } from './order-records';

@Injectable({ providedIn: 'root' })
export class HotelOrderAuditHttpService {
  readonly getAuditInfo = endpointWith<HotelOrderAuditInfo>('/front/v1/hotel/getAuditInfo?orderId=');
}
