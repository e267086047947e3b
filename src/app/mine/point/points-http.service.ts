import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

export interface PointsAccountDetail {
  /** What the user can spend. */
  pointsAmount?: number;
}

@Injectable({ providedIn: 'root' })
export class PointsHttpService {
  readonly getPointsAccountDetail = endpoint<PointsAccountDetail>('/front/v1/points/getPointsAccountDetail');
}
