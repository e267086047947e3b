import type { ToAuditNumber } from '../records';

/** A segment of the approval tab: travel approvals or authorisations, waiting or decided. */
export type ApprovalOperationType = 'unaudit' | 'audited' | 'unauth' | 'authed';

interface Operation {
  type: ApprovalOperationType;
  title: string;
  /** The number of requests in this segment that wait for the user's decision. */
  waiting?: keyof ToAuditNumber;
}

const approvalOperations: readonly Operation[] = [
  { type: 'unaudit', title: '待审批', waiting: 'approvalToAuditNum' },
  { type: 'audited', title: '已审批' },
];
const authorizeOperations: readonly Operation[] = [
  { type: 'unauth', title: '待授权', waiting: 'authorizeToAuditNum' },
  { type: 'authed', title: '已授权' },
];

/** The segments for what the organisation uses. */
export const operationsFor = (hasApproval: boolean, hasAuthorization: boolean): readonly Operation[] => [
  ...(hasApproval ? approvalOperations : []),
  ...(hasAuthorization ? authorizeOperations : []),
];

/** The number of requests in these segments that wait for the user's decision. */
export const waitingIn = (operations: readonly Operation[], numbers: ToAuditNumber | undefined): number =>
  operations.reduce((sum, { waiting }) => sum + ((waiting && numbers?.[waiting]) || 0), 0);

export const badgeText = (count: number): string => (count < 99 ? String(count) : '99+');
