import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { TrainOrder } from './order-records';

const path = '/front/v1/train/';

@Injectable({ providedIn: 'root' })
export class TrainOrderQueryHttpService {
  readonly getTrainOrder = endpointWith<TrainOrder>(path + 'getTrainOrder?orderId=');
  /**
   * Loads an order with masked document and phone numbers. Every train page that shows an order uses this
   * request.
   */
  readonly getTrainOrderWithDesensitization = endpointWith<TrainOrder>(
    path + 'getTrainOrderWithDesensitization?orderId=',
  );

  // Not used by the app, but offered by the gateway:
  readonly getTrainOrders = endpoint(path + 'getTrainOrders');
  readonly getReturnEstimateFee = endpoint(path + 'getReturnEstimateFee');
}
