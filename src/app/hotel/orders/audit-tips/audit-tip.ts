import { isAuthorizationRequested } from '@app/approval/waiting-for';
import type { HotelOrderGuest } from '../../order-records';

export interface AuditTip {
  /** The state as a code. Its text is in the dictionary that `dictionary` names. */
  status?: string;
  dictionary: 'ApprovalStatus' | 'OrderAuthorizeStatus';
  isWaiting: boolean;
}

/**
 * The state of a guest's travel approval, or of the authorisation for a room that costs more than the travel
 * policy allows.
 */
export function auditTipOf({ approvalInfo, overrun }: HotelOrderGuest): AuditTip | undefined {
  const authorizeStatus = overrun?.authorizeStatus;
  const approval = { status: approvalInfo?.approvalStatus, dictionary: 'ApprovalStatus' } as const;
  const authorization = { status: authorizeStatus, dictionary: 'OrderAuthorizeStatus' } as const;
  const hasApproval = !!(approvalInfo?.id || approvalInfo?.approvalNo);
  if (hasApproval && approval.status === 'WaitApproval') return { ...approval, isWaiting: true };
  if (isAuthorizationRequested(authorizeStatus)) {
    return { ...authorization, isWaiting: authorizeStatus === 'WaitAuthorize' };
  }
  return hasApproval ? { ...approval, isWaiting: false } : undefined;
}
