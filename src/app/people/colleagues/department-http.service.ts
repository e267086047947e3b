import { Injectable, inject } from '@angular/core';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type { Observable } from 'rxjs';
import { Endpoint, endpoint } from '@app/core/http/endpoint';
import type { DepartmentNode } from '../records';

type Call = Parameters<Endpoint<unknown>>;

const base = '/front/v1/department/';

@Injectable({ providedIn: 'root' })
export class DepartmentHttpService {
  private readonly http = inject(ApiHttpClient);

  readonly addDepartment = endpoint(`${base}addDepartment`);
  readonly getDeptPage = endpoint(`${base}getDeptPage`);
  readonly updateDepartment = endpoint(`${base}updateDepartment`);

  getAllDept(onlyEnabled: boolean, ...call: Call): Observable<unknown> {
    return this.http.post(`${base}getAllDept?onlyEnabled=${onlyEnabled}`, ...call);
  }
  getDeptDetailInfo(id: string, ...call: Call): Observable<unknown> {
    return this.http.post(`${base}getDeptDetailInfo?deptId=${id}`, ...call);
  }
  getDeptSimpleInfoList(nameLike: string, ...call: Call): Observable<unknown> {
    return this.http.post(`${base}getDeptSimpleInfoList?nameLike=${nameLike}`, ...call);
  }
  /** The top-level departments with all that is below them. */
  getDeptTreeNodes(onlyEnabled: boolean, ...call: Call): Observable<DepartmentNode[]> {
    return this.http.post(`${base}getDeptTreeNodes?onlyEnabled=${onlyEnabled}`, ...call);
  }
  updateDeptParent(id: string, newParentId: string, ...call: Call): Observable<unknown> {
    return this.http.post(`${base}updateDeptParent?id=${id}&newParentId=${newParentId}`, ...call);
  }
}
