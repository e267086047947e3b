import type { ToAuditNumber } from '../records';

/** A list on the approval tab: travel approvals or authorisations, waiting or decided. */
export type ApprovalOperationType = 'unaudit' | 'audited' | 'unauth' | 'authed';

interface Operation {
  type: ApprovalOperationType;
  title: string;
  /** The field of `ToAuditNumber` that counts the travel approvals or authorisations waiting for the user. */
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

/** The lists on the approval tab. An organisation may use travel approvals, authorisations or both. */
export const operationsFor = (hasApproval: boolean, hasAuthorization: boolean): readonly Operation[] => [
  ...(hasApproval ? approvalOperations : []),
  ...(hasAuthorization ? authorizeOperations : []),
];

/**
 * Adds up how many travel approvals and authorisations wait for the user in the given lists of the approval
 * tab.
 */
export const waitingIn = (operations: readonly Operation[], numbers: ToAuditNumber | undefined): number =>
  operations.reduce((sum, { waiting }) => sum + ((waiting && numbers?.[waiting]) || 0), 0);

export const badgeText = (count: number): string => (count < 99 ? String(count) : '99+');
