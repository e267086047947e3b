/*
 * Offers one field for each policy request, built from a common base path. The type arguments tell
 * callers what an answer contains, and the requests for clustered and product policies also share
 * one options object.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { ClusteredTravelPolicy, HotelPolicyConfig, ProductTravelPolicy } from './records';

/**
 * Ends with a slash because the request names are appended directly.
 */
const base = '/front/v1/policy/travelPolicy/';

const withBody = { emptyBody: {} };

/** Requests the travel policies that the app shows, and whether approval and authorisation are enabled. */
@Injectable({ providedIn: 'root' })
export class PolicyDisplayHttpService {
  readonly getClusteredPolicy = endpoint<ClusteredTravelPolicy>(`${base}getClusteredPolicy`, withBody);
  readonly getDomesticFlightPolicy = endpoint<ProductTravelPolicy>(
    `${base}getDomesticFlightPolicy`,
    withBody,
  );
  /**
   * The type argument describes the hotel rules. Where it is `unknown`, as for trains and
   * international trips, a caller must narrow that part before reading it.
   */
  readonly getDomesticHotelPolicy = endpoint<ProductTravelPolicy<HotelPolicyConfig>>(
    `${base}getDomesticHotelPolicy`,
    withBody,
  );
  readonly getDomesticTrainPolicy = endpoint<ProductTravelPolicy<unknown>>(
    `${base}getDomesticTrainPolicy`,
    withBody,
  );
  readonly getInternationalFlightPolicy = endpoint<ProductTravelPolicy<unknown>>(
    `${base}getInternationalFlightPolicy`,
    withBody,
  );
  readonly getInternationalHotelPolicy = endpoint<ProductTravelPolicy<unknown>>(
    `${base}getInternationalHotelPolicy`,
    withBody,
  );

  // Not used by the app, but offered by the gateway:
  readonly getProjectApprovalProcess = endpointWith(`${base}getProjectApprovalProcess?projectId=`);
}
