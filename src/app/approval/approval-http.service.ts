import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type {
  ApprovalAuditRequest,
  ApprovalSheet,
  ApprovalStatus,
  CreateApprovalRequest,
  SheetPage,
  ToAuditNumber,
} from './records';

const base = '/front/v1/approval/';

@Injectable({ providedIn: 'root' })
export class ApprovalHttpService {
  private readonly http = inject(ApiHttpClient);

  auditApproval(body: ApprovalAuditRequest): Observable<unknown> {
    return this.http.post(`${base}auditApproval`, body);
  }
  cancelApproval(approvalId: string): Observable<unknown> {
    return this.http.post(`${base}cancelApproval?approvalId=${approvalId}`);
  }
  createApprovalRequest(body: CreateApprovalRequest): Observable<unknown> {
    return this.http.post(`${base}createApprovalRequest`, body);
  }
  getApprovalAndAuthorizeToAuditNumber(): Observable<ToAuditNumber> {
    return this.http.post(`${base}getApprovalAndAuthorizeToAuditNumber`);
  }
  getApprovalDetail(approvalId: string): Observable<ApprovalSheet> {
    return this.http.post(`${base}getApprovalDetail?approvalId=${approvalId}`);
  }
  getApprovalListByIds(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getApprovalListByIds`, body);
  }
  /** The user's own applications. */
  getApprovalPageList(body: {
    pageNumber: number;
    pageSize: number;
    approvalStatusList: ApprovalStatus[];
  }): Observable<SheetPage<ApprovalSheet>> {
    return this.http.post(`${base}getApprovalPageList`, body);
  }
  /** The applications that a booking may name. */
  getApprovalPageListForOrder(body: {
    bizType: BizType;
    employeeId: string;
    startDate: string;
    pageNumber: number;
  }): Observable<SheetPage<ApprovalSheet>> {
    return this.http.post(`${base}getApprovalPageListForOrder`, body);
  }
  /** Applications of others that wait for the user, or that the user has handled. */
  getApprovalToAuditPageList(body: {
    pageNumber?: number;
    pageSize: number;
    waitingAudited: boolean;
  }): Observable<SheetPage<ApprovalSheet>> {
    return this.http.post(`${base}getApprovalToAuditPageList`, body);
  }
  getCorpApprovalPageList(body?: unknown): Observable<unknown> {
    return this.http.post(`${base}getCorpApprovalPageList`, body);
  }
}
