/*
 * Declares the three gateway calls for hotel tip words, building their URLs from one common path
 * prefix.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { HotelTipWord, HotelTipWordQuery } from '../records';

const path = '/domestic-hotel-resource/front/v1/tipWord/';

@Injectable({ providedIn: 'root' })
export class TipWordSearchHttpService {
  readonly searchTipWords = endpoint<HotelTipWord[] | null, HotelTipWordQuery>(path + 'searchTipWords');
  /**
   * The path stops right after `cityCode=`, so the value has to follow it directly.
   */
  readonly searchHistoryTipWords = endpointWith<HotelTipWord[] | null>(
    path + 'searchHistoryTipWords?cityCode=',
  );
  readonly deleteHistoryTipWords = endpoint(path + 'deleteHistoryTipWords');
}
