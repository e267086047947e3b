/*
 * Defines the requests about fare rules together with the query and answer types of `queryDetail`.
 * `PolicyInfoComponent` sends one such query for each fare and shows the answers by position.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';

export interface FareRuleQuery {
  airlineCode: string;
  bunkCode: string;
  /** "YYYY-MM-DD" */
  departureDate: string;
  extraInfo?: unknown;
  psgType: string;
}

/** The refund, change and baggage rules of a fare. */
export interface FareRule {
  /**
   * Every text is optional, so whoever shows a rule must cope with any of them being absent.
   */
  returnPolicy?: string;
  refundRule?: string;
  reissueRule?: string;
  changePolicy?: string;
  freeBaggageDesc?: string;
  freeHandBaggageDesc?: string;
  attentions?: string;
  memo?: string;
}

/**
 * Has no slash at the end, because `create` uses the path as it is. The other paths add their own.
 */
const base = '/v1/fare-rule-detail';

@Injectable({ providedIn: 'root' })
export class FareRuleService {
  readonly create = endpoint(base);
  readonly getAll = endpoint(`${base}/all`);
  readonly getAllFareRuleData = endpoint(`${base}/getAllFareRuleData`);
  readonly getListByAirline = endpoint(`${base}/getListByAirline`);
  readonly queryDetail = endpoint<FareRule, FareRuleQuery>(`${base}/queryDetail`);
  readonly search = endpoint(`${base}/search`);
  readonly update = endpoint(`${base}/update`);
  readonly getById = endpointWith(`${base}/`);
  readonly remove = endpointWith(`${base}/`, '/delete');
}
