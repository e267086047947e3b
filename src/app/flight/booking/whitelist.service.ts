/*
 * Sends the travellers' identity documents and the agreements of a route to the backend and
 * returns its answer unchanged.
 */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { endpoint } from '@app/core/http/endpoint';
import type {
  FlightPassenger,
  ProtocolOfRoute,
  ProtocolWhitelistQuery,
  ProtocolWhitelistResult,
} from '../shared/booking-records';

/** Checks whether passengers may use the fares of an agreement between their organisation and an airline. */
@Injectable({ providedIn: 'root' })
export class WhitelistService {
  readonly checkProtocolWhitelist = endpoint<ProtocolWhitelistResult, ProtocolWhitelistQuery>(
    '/front/v1/flight/checkProtocolWhitelist',
  );

  /**
   * Copies just three fields of each passenger, so no other personal data is sent; passengerName
   * goes out as name. An empty list still leads to a request.
   */
  checkTravellersInWhiteList(
    passengers: readonly FlightPassenger[],
    protocols: ProtocolOfRoute[],
  ): Observable<ProtocolWhitelistResult> {
    return this.checkProtocolWhitelist({
      passengers: passengers.map(({ docNo, docType, passengerName }) => ({
        docNo,
        docType,
        name: passengerName,
      })),
      protocols,
    });
  }
}
