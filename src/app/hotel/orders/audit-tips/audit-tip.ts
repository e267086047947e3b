import type { HotelOrderGuest } from '../../order-records';

export interface AuditTip {
  /** A code of the dictionary. */
  status?: string;
  dictionary: 'ApprovalStatus' | 'OrderAuthorizeStatus';
  isWaiting: boolean;
}

/** How far the approval of a guest's trip is, or the authorisation of a room above the standard. */
export function auditTipOf({ approvalInfo, overrun }: HotelOrderGuest): AuditTip | undefined {
  const authorizeStatus = overrun?.authorizeStatus ?? 'None';
  const approval = { status: approvalInfo?.approvalStatus, dictionary: 'ApprovalStatus' } as const;
  const authorization = { status: authorizeStatus, dictionary: 'OrderAuthorizeStatus' } as const;
  if (approval.status === 'WaitApproval') return { ...approval, isWaiting: true };
  if (authorizeStatus !== 'None') {
    return { ...authorization, isWaiting: authorizeStatus === 'WaitAuthorize' };
  }
  return approvalInfo?.id ? { ...approval, isWaiting: false } : undefined;
}
