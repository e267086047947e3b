import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

/** Names one fare to the gateway; `IntFlightRuleParams` builds it. */
export interface FareRuleQuery {
  airlineCode: string;
  bunkCode: string;
  /** "YYYY-MM-DD" */
  departureDate: string;
  extraInfo?: unknown;
  psgType: string;
}

/** The rules of a fare, from the gateway or kept with an order. */
export interface FareRule {
  returnPolicy?: string;
  refundRule?: string;
  reissueRule?: string;
  changePolicy?: string;
  freeBaggageDesc?: string;
  freeHandBaggageDesc?: string;
  attentions?: string;
  memo?: string;
}

@Injectable({ providedIn: 'root' })
export class FareRuleService {
  readonly queryDetail = endpoint<FareRule, FareRuleQuery>('/v1/fare-rule-detail/queryDetail');
}
