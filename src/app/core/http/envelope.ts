import { HttpResponse } from '@angular/common/http';
import type { HttpEvent } from '@angular/common/http';

export interface ApiResponse<T = unknown> {
  /** 0 for success. */
  code: number;
  message: string;
  data: T;
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** True if a response has no data. After a request to change or delete a record, that means success. */
export const isEmptyAnswer = (data: unknown): boolean => data === '' || data === null || data === undefined;

/** True for a response of the gateway, false for a file shipped with the app. */
export const isEnvelope = (event: HttpEvent<unknown>): event is HttpResponse<ApiResponse> =>
  event instanceof HttpResponse && event.status === 200 && isRecord(event.body) && 'code' in event.body;
