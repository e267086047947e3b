import { Injectable } from '@angular/core';
import type { BizType } from '@app/core/constants';
import { endpoint } from '@app/core/http/endpoint';

/** One trip; further fields go to the gateway as they are. */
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
  /** Opens by itself where the page allows it. */
  popUp?: boolean;
}

@Injectable({ providedIn: 'root' })
export class FlightAttentionHttpService {
  readonly create = endpoint('/basic-resource/v1/flight-attention/create');
  readonly remove = endpoint('/basic-resource/v1/flight-attention/delete');
  readonly query = endpoint('/basic-resource/v1/flight-attention/query');
  readonly queryForAirports = endpoint<FlightAttention[], FlightAttentionQuery[]>(
    '/basic-resource/v1/flight-attention/queryForAirports',
  );
  readonly update = endpoint('/basic-resource/v1/flight-attention/update');
}
