import type { ToAuditNumber } from '../records';

/** A list on the approval tab: travel approvals or authorisations, waiting or decided. */
export type ApprovalOperationType = 'unaudit' | 'audited' | 'unauth' | 'authed';

interface ApprovalList {
  type: ApprovalOperationType;
  title: string;
  /** The field of `ToAuditNumber` that counts the travel approvals or authorisations waiting for the user. */
  waiting?: keyof ToAuditNumber;
}

const ApprovalOperations: readonly ApprovalList[] = [
  { type: 'unaudit', title: '待审批', waiting: 'approvalToAuditNum' },
  { type: 'audited', title: '已审批' },
  { type: 'unauth', title: '待授权', waiting: 'authorizeToAuditNum' },
  { type: 'authed', title: '已授权' },
];

/** The lists on the approval tab. An organisation may use travel approvals, authorisations or both. */
export const approvalListsFor = (hasApproval: boolean, hasAuthorization: boolean): readonly ApprovalList[] =>
  ApprovalOperations.filter(({ type }) =>
    type === 'unaudit' || type === 'audited' ? hasApproval : hasAuthorization,
  );

/** Returns how many travel approvals and authorisations in these lists wait for the user. */
export const waitingIn = (lists: readonly ApprovalList[], numbers: ToAuditNumber | undefined): number =>
  lists.reduce((sum, { waiting }) => sum + ((waiting && numbers?.[waiting]) || 0), 0);

export const badgeText = (count: number): string => (count < 99 ? String(count) : '99+');
