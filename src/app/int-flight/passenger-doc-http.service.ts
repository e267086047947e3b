import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { AvailableDocs, AvailableDocsRequest } from './booking-records';

/** Loads the document types that passengers may use for the chosen flights. */
@Injectable({ providedIn: 'root' })
export class PassengerDocHttpService {
  readonly getPassengerAvailableDocs = endpoint<AvailableDocs, AvailableDocsRequest>(
    '/front/v1/intFlight/passenger-doc/getPassengerAvailableDocs',
  );
}
