/*
 * Declares the gateway's train insurance requests as fields, each bound to its own path under one
 * shared prefix. Only the query for bookings has a typed request and response.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { TrainInsuranceConfig, TrainInsuranceQuery } from './booking-records';

const path = '/front/v1/trainInsurance/';

@Injectable({ providedIn: 'root' })
export class TrainOrderInsuranceHttpService {
  readonly queryTrainInsurancesForBooking = endpoint<TrainInsuranceConfig, TrainInsuranceQuery>(
    path + 'queryInsurancesForBooking',
  );

  // Not used by the app, but offered by the gateway:
  readonly addInsuranceSheet = endpoint(path + 'addInsuranceSheet');
  /**
   * The value of `orderId` is left open at the end of the path, which is why this request is
   * declared with `endpointWith`.
   */
  readonly getOrderInsuranceOperateInfo = endpointWith(path + 'getOrderInsuranceOperateInfo?orderId=');
  readonly modifyOrderInsurance = endpoint(path + 'modifyOrderInsurance');
  readonly queryInsuranceSheetDetail = endpointWith(path + 'queryInsuranceSheetDetail?sheetId=');
  /**
   * The path lacks the `ForOrder` of the field's name.
   */
  readonly queryTrainInsurancesForOrder = endpointWith(path + 'queryTrainInsurances?orderId=');
}
