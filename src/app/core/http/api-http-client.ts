import { HttpClient, HttpContext, HttpHeaders, HttpParams } from '@angular/common/http';
import { Injectable, inject, signal } from '@angular/core';
import { Observable, defer, finalize } from 'rxjs';

export type QueryParams = Record<string, unknown>;

export interface RequestOptions {
  body?: unknown;
  params?: QueryParams;
  headers?: HttpHeaders | Record<string, string | string[]>;
  context?: HttpContext;
}

/** Optional last arguments of each HTTP service method. */
export type RequestExtras = [params?: QueryParams, options?: RequestOptions];

export type HttpMethod = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/**
 * Settings for the query parameters of all requests: whether parameters without a value are sent, and whether
 * dates are sent as timestamps.
 */
export const cog = {
  nullValueHandling: 'include' as 'include' | 'ignore',
  dateValueHandling: 'timestamp' as 'timestamp' | 'none',
};

/** Client of the HTTP services: each call emits the response's `data` once, or fails with an `AppError`. */
@Injectable({ providedIn: 'root' })
export class ApiHttpClient {
  private readonly http = inject(HttpClient);

  get<T>(url: string, params?: QueryParams, options?: RequestOptions): Observable<T> {
    return this.request<T>('GET', url, { params, ...options });
  }

  post<T>(url: string, body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<T> {
    return this.request<T>('POST', url, { body, params, ...options });
  }

  delete<T>(url: string, params?: QueryParams, options?: RequestOptions): Observable<T> {
    return this.request<T>('DELETE', url, { params, ...options });
  }

  patch<T>(url: string, body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<T> {
    return this.request<T>('PATCH', url, { body, params, ...options });
  }

  put<T>(url: string, body?: unknown, params?: QueryParams, options?: RequestOptions): Observable<T> {
    return this.request<T>('PUT', url, { body, params, ...options });
  }

  request<T>(method: HttpMethod, url: string, options: RequestOptions = {}): Observable<T> {
    const { params, ...rest } = options;
    return this.http.request<T>(method, url, { ...rest, params: params && this.parseParams(params) });
  }

  parseParams(params: QueryParams): HttpParams {
    let parsed = new HttpParams();
    for (const [key, value] of Object.entries(params)) {
      if ((value === null || value === undefined) && cog.nullValueHandling === 'ignore') continue;
      const text = value instanceof Date && cog.dateValueHandling === 'timestamp' ? value.getTime() : value;
      for (const item of Array.isArray(text) ? text : [text]) parsed = parsed.append(key, item as string);
    }
    return parsed;
  }
}

/** `ApiHttpClient` with the flag `loading`: whether one of its requests is running. No page reads it. */
@Injectable({ providedIn: 'root' })
export class ApiHttpClientWithLoading extends ApiHttpClient {
  private readonly running = signal(0);

  get loading(): boolean {
    return this.running() > 0;
  }

  override request<T>(method: HttpMethod, url: string, options?: RequestOptions): Observable<T> {
    return defer(() => {
      this.countLater(1);
      return super.request<T>(method, url, options).pipe(finalize(() => this.countLater(-1)));
    });
  }

  // Changes the number of running requests, which `loading` reads. Waits a moment first: a template may start
  // a request while Angular renders it, and Angular forbids changing a signal during that time.
  private countLater(step: number): void {
    setTimeout(() => this.running.update(count => count + step), 10);
  }
}
