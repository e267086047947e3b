/*
 * Sends new feedback; the answer is typed `unknown` because `FeedbackPage` checks only that one
 * came.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { FeedbackCreateRequest } from './records';

@Injectable({ providedIn: 'root' })
export class FeedbackSheetHttpService {
  readonly create = endpoint<unknown, FeedbackCreateRequest>('/front/v1/feedback/create');
}
