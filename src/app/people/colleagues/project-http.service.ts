/*
 * Holds the requests that read and change projects on the gateway, all below one base path.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { Project } from '../records';

interface ProjectSearch {
  pageNumber: number;
  pageSize: number;
  nameLike?: string;
}

const base = '/front/v1/project/';

@Injectable({ providedIn: 'root' })
export class ProjectHttpService {
  private readonly http = inject(ApiHttpClient);

  readonly getProjectPage = endpoint<{ content?: Project[]; totalPage?: number }, ProjectSearch>(
    `${base}getProjectPage`,
  );

  // Not used by the app, but offered by the gateway:
  readonly addProject = endpoint(`${base}addProject`);
  readonly updateProject = endpoint(`${base}updateProject`);
  readonly getProject = endpointWith(`${base}getProject?id=`);

  setProjectEnabled(
    enabled: boolean,
    id: string,
    body?: unknown,
    ...extras: RequestExtras
  ): Observable<unknown> {
    // `extras[0]` is spread last, so an `enabled` or `id` in it replaces the argument of that
    // name. Without extras it is undefined, and spreading undefined adds nothing. `extras[1]` is
    // passed on as it is.
    return this.http.post(`${base}setProjectEnabled`, body, { enabled, id, ...extras[0] }, extras[1]);
  }
}
