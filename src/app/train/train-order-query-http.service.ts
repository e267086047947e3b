import { Injectable } from '@angular/core';
import { endpointWith } from '@app/core/http/endpoint';
import type { TrainOrder } from './order-records';

@Injectable({ providedIn: 'root' })
export class TrainOrderQueryHttpService {
  readonly getTrainOrder = endpointWith<TrainOrder>('/front/v1/train/getTrainOrder?orderId=');
}
