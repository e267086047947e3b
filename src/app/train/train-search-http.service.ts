import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { TrainStop } from './train-stops/train-stop-records';

const path = '/front/v1/train/';

@Injectable({ providedIn: 'root' })
export class TrainSearchHttpService {
  readonly searchStops = endpoint<TrainStop[], { trainNo: string }>(path + 'searchStops');
}
