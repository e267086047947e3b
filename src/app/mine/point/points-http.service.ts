/*
 * Declares the requests for the points balance and the points history as fields that are called
 * like methods.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { PageReply, PagingRecord } from '../paging-records';
import type { PointsAccountDetail, PointsHistoryRecord } from './points-records';

@Injectable({ providedIn: 'root' })
export class PointsHttpService {
  readonly getPointsAccountDetail = endpoint<PointsAccountDetail>('/front/v1/points/getPointsAccountDetail');
  /**
   * The types of request and reply are those that `pagedQuery` works with.
   */
  readonly queryPointsHistoryRecord = endpoint<PageReply<PointsHistoryRecord>, PagingRecord>(
    '/front/v1/points/queryPointsHistoryRecord',
  );
}
