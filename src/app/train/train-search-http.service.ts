/*
 * Declares two requests as fields under one path prefix: the search for trains, and the stops of
 * the one train whose `trainNo` is sent.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { TrainSearchRequest, TrainSearchResult } from './search-records';
import type { TrainStop } from './search/train-stops/train-stop-records';

const path = '/front/v1/train/';

@Injectable({ providedIn: 'root' })
export class TrainSearchHttpService {
  readonly search = endpoint<TrainSearchResult, TrainSearchRequest>(path + 'search');
  readonly searchStops = endpoint<TrainStop[], { trainNo: string }>(path + 'searchStops');
}
