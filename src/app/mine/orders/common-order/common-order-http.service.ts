import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { CommonOrderDetail } from './common-order-records';

const base = '/front/v1/commonOrder/';

@Injectable({ providedIn: 'root' })
export class CommonOrderHttpService {
  readonly getOrderDetail = endpointWith<CommonOrderDetail>(`${base}getOrderDetail?id=`);

  // Not used by the app, but offered by the gateway:
  readonly getOrders = endpoint(`${base}getOrders`);
}
