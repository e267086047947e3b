/*
 * Declares the request that loads the points rules as a list for `PointRulesPage`.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { PointsRule } from './points-records';

@Injectable({ providedIn: 'root' })
export class PointsRuleHttpService {
  readonly getAll = endpoint<PointsRule[]>('/front/v1/pointsRule/getAll');
}
