import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { TrainChangeFeeRequest, TrainOperationFeeInfo } from './booking-records';

const path = '/front/v1/train/';

/** Every fee is that of one ticket. */
@Injectable({ providedIn: 'root' })
export class TrainFeeQueryHttpService {
  /** In yuan, sometimes digits as text. */
  readonly getBookingServiceFee = endpoint<number | string>(path + 'getBookingServiceFee');
  readonly getChangeFee = endpoint<TrainOperationFeeInfo, TrainChangeFeeRequest | Record<string, never>>(
    path + 'getChangeFee',
  );
  readonly getReturnFee = endpointWith<TrainOperationFeeInfo>(path + 'getReturnFee?orderId=');
}
