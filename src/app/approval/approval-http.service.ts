import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import type { BizType } from '@app/core/constants';
import { ApiHttpClient, type RequestExtras } from '@app/core/http/api-http-client';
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

  auditApproval(body: ApprovalAuditRequest, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}auditApproval`, body, ...extras);
  }
  cancelApproval(approvalId: string, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}cancelApproval?approvalId=${approvalId}`, undefined, ...extras);
  }
  createApprovalRequest(body: CreateApprovalRequest, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}createApprovalRequest`, body, ...extras);
  }
  getApprovalAndAuthorizeToAuditNumber(...extras: RequestExtras): Observable<ToAuditNumber> {
    return this.http.post(`${base}getApprovalAndAuthorizeToAuditNumber`, undefined, ...extras);
  }
  getApprovalDetail(approvalId: string, ...extras: RequestExtras): Observable<ApprovalSheet> {
    return this.http.post(`${base}getApprovalDetail?approvalId=${approvalId}`, undefined, ...extras);
  }
  getApprovalListByIds(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}getApprovalListByIds`, body, ...extras);
  }
  /** The user's own applications. */
  getApprovalPageList(
    body: {
      pageNumber: number;
      pageSize: number;
      approvalStatusList: ApprovalStatus[];
    },
    ...extras: RequestExtras
  ): Observable<SheetPage<ApprovalSheet>> {
    return this.http.post(`${base}getApprovalPageList`, body, ...extras);
  }
  /** The applications that a booking may name. */
  getApprovalPageListForOrder(
    body: {
      bizType: BizType;
      employeeId: string;
      startDate: string;
      pageNumber: number;
    },
    ...extras: RequestExtras
  ): Observable<SheetPage<ApprovalSheet>> {
    return this.http.post(`${base}getApprovalPageListForOrder`, body, ...extras);
  }
  /** Applications of others that wait for the user, or that the user has handled. */
  getApprovalToAuditPageList(
    body: {
      pageNumber?: number;
      pageSize: number;
      waitingAudited: boolean;
    },
    ...extras: RequestExtras
  ): Observable<SheetPage<ApprovalSheet>> {
    return this.http.post(`${base}getApprovalToAuditPageList`, body, ...extras);
  }
  getCorpApprovalPageList(body?: unknown, ...extras: RequestExtras): Observable<unknown> {
    return this.http.post(`${base}getCorpApprovalPageList`, body, ...extras);
  }
}
