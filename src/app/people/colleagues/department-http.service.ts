/*
 * Offers the gateway's department calls, nearly all as functions built from a path.
 * `updateDeptParent` is written out because it passes two ids along with the body.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { DepartmentNode } from '../records';

const base = '/front/v1/department/';

@Injectable({ providedIn: 'root' })
export class DepartmentHttpService {
  private readonly http = inject(ApiHttpClient);

  /** Emits the top-level departments. Their `nodes` contain the departments below them. */
  readonly getDeptTreeNodes = endpointWith<DepartmentNode[]>(`${base}getDeptTreeNodes?onlyEnabled=`);

  // Not used by the app, but offered by the gateway:
  readonly addDepartment = endpoint(`${base}addDepartment`);
  readonly getDeptPage = endpoint(`${base}getDeptPage`);
  readonly updateDepartment = endpoint(`${base}updateDepartment`);
  readonly getAllDept = endpointWith(`${base}getAllDept?onlyEnabled=`);
  readonly getDeptDetailInfo = endpointWith(`${base}getDeptDetailInfo?deptId=`);
  readonly getDeptSimpleInfoList = endpointWith(`${base}getDeptSimpleInfoList?nameLike=`);

  updateDeptParent(
    id: string,
    newParentId: string,
    body?: unknown,
    ...extras: RequestExtras
  ): Observable<unknown> {
    // The caller's values are spread last, so an `id` or `newParentId` among them would replace
    // the argument of that name. Both extras can be left out, since spreading undefined adds
    // nothing.
    return this.http.post(`${base}updateDeptParent`, body, { id, newParentId, ...extras[0] }, extras[1]);
  }
}
