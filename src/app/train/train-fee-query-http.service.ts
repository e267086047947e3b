import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { TrainChangeFeeRequest, TrainOperationFeeInfo } from './booking-records';

const path = '/front/v1/train/';

/** Loads the fees for booking, changing and refunding. Each fee is for one ticket. */
@Injectable({ providedIn: 'root' })
export class TrainFeeQueryHttpService {
  /** Service fee in yuan, as a number or as text. */
  readonly getBookingServiceFee = endpoint<number | string>(path + 'getBookingServiceFee');
  readonly getChangeFee = endpoint<TrainOperationFeeInfo, TrainChangeFeeRequest | Record<string, never>>(
    path + 'getChangeFee',
  );
  readonly getReturnFee = endpointWith<TrainOperationFeeInfo>(path + 'getReturnFee?orderId=');
}
