/*
 * Reads feedback that was sent earlier: a page of sheets for the list, or a single sheet by its id
 * for the detail page.
 */
import { Injectable } from '@angular/core';
import { endpoint } from '@app/core/http/endpoint';
import type { PageReply, PagingRecord } from '../paging-records';
import type { FeedbackSheet } from './records';

@Injectable({ providedIn: 'root' })
export class FeedbackSheetQueryHttpService {
  readonly query = endpoint<PageReply<FeedbackSheet>, PagingRecord>('/front/v1/feedback/query');
  readonly queryDetail = endpoint<FeedbackSheet, { id: string }>('/front/v1/feedback/queryDetail');
}
