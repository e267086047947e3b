/*
 * Offers the dictionary requests; `DictionaryService` compares `getCurrentDictVersion` with its
 * stored number to decide whether to call `getAllDict`.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { Dictionary } from './records';

@Injectable({ providedIn: 'root' })
export class DictHttpService {
  readonly getAllDict = endpoint<Dictionary>('/front/v1/dict/getAllDict');
  readonly getCurrentDictVersion = endpoint<number | string>('/front/v1/dict/getCurrentDictVersion');
  readonly getDict = endpoint('/front/v1/dict/getDict');
}
