import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';

const path = '/v1/train-reservation-notice/';

export interface TrainReservationNotice {
  title: string;
  /** The paragraphs of the notice. */
  descriptions?: string[];
}
export interface TrainReservationNoticeResource {
  version?: number;
  trainReservationNotices?: TrainReservationNotice[];
}

@Injectable({ providedIn: 'root' })
export class TrainReservationNoticeHttpService {
  readonly getAll = endpoint<TrainReservationNoticeResource>(path + 'getAll');

  // Not used by the app, but offered by the gateway:
  readonly update = endpoint(path + 'update');
}
