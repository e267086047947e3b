import { Injectable } from '@angular/core';
import type { BizType } from '@app/core/constants';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type {
  ApprovalAuditRequest,
  ApprovalSheet,
  ApprovalStatus,
  CreateApprovalRequest,
  SheetPage,
  ToAuditNumber,
} from './records';

const base = '/front/v1/approval/';

interface Paged {
  pageNumber?: number;
  pageSize: number;
}

@Injectable({ providedIn: 'root' })
export class ApprovalHttpService {
  readonly auditApproval = endpoint<unknown, ApprovalAuditRequest>(`${base}auditApproval`);
  readonly cancelApproval = endpointWith(`${base}cancelApproval?approvalId=`);
  readonly createApprovalRequest = endpoint<unknown, CreateApprovalRequest>(`${base}createApprovalRequest`);
  readonly getApprovalAndAuthorizeToAuditNumber = endpoint<ToAuditNumber>(
    `${base}getApprovalAndAuthorizeToAuditNumber`,
  );
  readonly getApprovalDetail = endpointWith<ApprovalSheet>(`${base}getApprovalDetail?approvalId=`);
  /** The user's own travel approvals. */
  readonly getApprovalPageList = endpoint<
    SheetPage<ApprovalSheet>,
    Paged & { approvalStatusList: ApprovalStatus[] }
  >(`${base}getApprovalPageList`);
  /** The travel approvals that a booking can use. */
  readonly getApprovalPageListForOrder = endpoint<
    SheetPage<ApprovalSheet>,
    { bizType: BizType; employeeId: string; startDate: string; pageNumber: number }
  >(`${base}getApprovalPageListForOrder`);
  /** Travel approvals of others that wait for the user's decision, or that the user has decided. */
  readonly getApprovalToAuditPageList = endpoint<
    SheetPage<ApprovalSheet>,
    Paged & { waitingAudited: boolean }
  >(`${base}getApprovalToAuditPageList`);

  // Not used by the app, but offered by the gateway:
  readonly getApprovalListByIds = endpoint(`${base}getApprovalListByIds`);
  readonly getCorpApprovalPageList = endpoint(`${base}getCorpApprovalPageList`);
}
