import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, Subject } from 'rxjs';
import { environment, getBaseUrl } from '../config/environment';
import { getLogger } from '../logging/logger';
import type { HttpMethod, RequestOptions } from './api-http-client';

const jsonHeaders = { Accept: 'application/json', 'Content-Type': 'application/json' };

/** Sends requests to the gateway, by path and API version, and reads files shipped with the app. */
@Injectable({ providedIn: 'root' })
export class HttpService {
  private readonly http = inject(HttpClient);
  private readonly logger = getLogger('HttpService');
  private readonly serverChanges = new Subject<void>();
  apiUrl = '';
  baseDataApiUrl = '';

  constructor() {
    this.logger.info('constructor', environment);
    this.initUrl();
    this.serverChanges.subscribe(() => this.initUrl());
  }

  initUrl(): void {
    this.baseDataApiUrl = getBaseUrl();
    this.apiUrl = this.baseDataApiUrl + '/front';
  }

  /** Call this after `environment` has been changed to another server. */
  changeServer(): void {
    this.serverChanges.next();
  }

  watchServer(): Observable<void> {
    return this.serverChanges.asObservable();
  }

  post<T>(path: string, body: unknown = {}, version = 'v1'): Observable<T> {
    return this.request<T>('POST', `${this.apiUrl}/${version}${withSlash(path)}`, { body });
  }

  postBaseData<T>(path: string, body: unknown = {}, version = 'v1'): Observable<T> {
    return this.request<T>('POST', `${this.baseDataApiUrl}/${version}${withSlash(path)}`, { body });
  }

  get<T>(path: string, options?: RequestOptions, noFront = false): Observable<T> {
    const url = noFront ? this.baseDataApiUrl + withSlash(path) : this.apiUrl + path;
    return this.request<T>('GET', url, options);
  }

  getFromLocal<T>(url: string): Observable<T> {
    return this.request<T>('GET', url);
  }

  request<T>(method: HttpMethod, url: string, options?: RequestOptions): Observable<T> {
    const headers = options && (options.headers ?? jsonHeaders);
    return this.http.request<T>(method, url, {
      ...options,
      headers,
      params: options?.params as Record<string, string> | undefined,
    });
  }

  paramsToString(params: Record<string, unknown>): string {
    const pairs = Object.entries(params).map(([key, value]) => `${key}=${value}`);
    return `?${pairs.join('&')}`;
  }
}

const withSlash = (path: string): string => (path.startsWith('/') ? path : `/${path}`);
