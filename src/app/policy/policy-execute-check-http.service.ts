import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type {
  FlightCheckRequest,
  FlightTravellerPolicyCheck,
  HotelCheckRequest,
  HotelTravellerPolicyCheck,
  TrainCheckRequest,
  TrainTravellerPolicyCheck,
} from './records';

const base = '/front/v1/policy/travelPolicy/';

/** Requests that check, before an order is placed, whether it violates the travel policy. */
@Injectable({ providedIn: 'root' })
export class PolicyExecuteCheckHttpService {
  readonly batchCheckDomesticFlightTraveller = endpoint<FlightTravellerPolicyCheck[], FlightCheckRequest>(
    `${base}batchCheckDomesticFlightTraveller`,
  );
  readonly batchCheckTrainTravellerPolicy = endpoint<TrainTravellerPolicyCheck, TrainCheckRequest>(
    `${base}batchCheckTrainTravellerPolicy`,
  );
  readonly checkDomesticHotelTraveller = endpoint<HotelTravellerPolicyCheck, HotelCheckRequest>(
    `${base}checkDomesticHotelTraveller`,
  );

  // Not used by the app, but offered by the gateway:
  readonly checkDomesticFlightTraveller = endpoint(`${base}checkDomesticFlightTraveller`);
  readonly checkIsSameFlightPolicyConfigs = endpoint(`${base}checkIsSameFlightPolicyConfigs`);
}
