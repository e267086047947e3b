/*
 * Offers the request for the train rules, typed as partial, so callers must handle absent fields.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { TrainRuleInfo } from './search-records';

@Injectable({ providedIn: 'root' })
export class TrainRuleHttpService {
  readonly get = endpoint<Partial<TrainRuleInfo>>('/front/v1/trainConfig/getRule');
}
