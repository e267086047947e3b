import { Injectable } from '@angular/core';
import type { BizType } from '@app/core/constants';
import { endpoint } from '@app/core/http/endpoint';

/** A trip for which the app loads announcements, such as longer security checks at an airport. */
export interface AttentionTrip {
  /** "YYYY-MM-DD" */
  flightDate: string;
  departureCode: string;
  arrivalCode: string;
}
export interface FlightAttentionQuery extends AttentionTrip {
  bizType: BizType;
}

/** An announcement for travellers. */
export interface FlightAttention {
  title: string;
  content: string;
  updateTime: string;
  /** Whether the notice opens by itself, if the page allows it. */
  popUp?: boolean;
}

@Injectable({ providedIn: 'root' })
export class FlightAttentionHttpService {
  readonly queryForAirports = endpoint<FlightAttention[], FlightAttentionQuery[]>(
    '/basic-resource/v1/flight-attention/queryForAirports',
  );

  // Not used by the app, but offered by the gateway:
  readonly create = endpoint('/basic-resource/v1/flight-attention/create');
  readonly remove = endpoint('/basic-resource/v1/flight-attention/delete');
  readonly query = endpoint('/basic-resource/v1/flight-attention/query');
  readonly update = endpoint('/basic-resource/v1/flight-attention/update');
}
