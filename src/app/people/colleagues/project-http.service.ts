import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { Endpoint, endpoint } from '@app/core/http/endpoint';
import type { Project } from '../records';

type Call = Parameters<Endpoint<unknown>>;

const base = '/front/v1/project/';

@Injectable({ providedIn: 'root' })
export class ProjectHttpService {
  private readonly http = inject(ApiHttpClient);

  readonly addProject = endpoint(`${base}addProject`);
  /** Takes `pageNumber`, `pageSize` and `nameLike`. */
  readonly getProjectPage = endpoint<{ content?: Project[]; totalPage?: number }>(`${base}getProjectPage`);
  readonly updateProject = endpoint(`${base}updateProject`);

  getProject(id: string, ...call: Call): Observable<unknown> {
    return this.http.post(`${base}getProject?id=${id}`, ...call);
  }
  setProjectEnabled(enabled: boolean, id: string, ...call: Call): Observable<unknown> {
    return this.http.post(`${base}setProjectEnabled?enabled=${enabled}&id=${id}`, ...call);
  }
}
