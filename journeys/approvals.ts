import type { ApprovalSheet, SheetPage } from '../src/app/approval/records.ts';
import type { Gateway } from './app.ts';

const base = '/front/v1/approval/';

/** 周予安 requests a travel approval, which 林知远 audits, on another phone. */
export const createApproval = (gateway: Gateway): Promise<unknown> =>
  gateway.ask('emp-zhou-haiyue', `${base}createApprovalRequest`, {
    travelReason: '宁波分厂设备验收',
    travelFrom: '上海',
    travelDestination: '宁波',
    travelDateStart: '2099-01-04',
    travelDateEnd: '2099-01-05',
    transport: '火车',
    memo: '',
    employees: [{ id: 'emp-zhou-haiyue', surnameCn: '周', givenNameCn: '予安' }],
  });

/** The travel approvals that 林知远 still has to audit, in the order of the list. */
export async function waitingApprovals(gateway: Gateway): Promise<ApprovalSheet[]> {
  const query = { waitingAudited: true, pageNumber: 1, pageSize: 20 };
  const path = `${base}getApprovalToAuditPageList`;
  return (await gateway.ask<SheetPage<ApprovalSheet>>('emp-lin-haiyue', path, query)).content!;
}
