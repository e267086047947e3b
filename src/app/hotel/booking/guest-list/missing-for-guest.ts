import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import type { HotelEmployeeGuest } from '../../order-records';

/** What the organisation wants to know of a colleague and nobody has told yet. */
export function missingForGuest(
  guest: HotelEmployeeGuest,
  policy: Partial<Pick<PolicyImplementMixed, 'approvalRequired' | 'projectRequired'>>,
): string {
  const needsApproval = policy.approvalRequired && guest.inApprovalWhiteList !== true;
  return [
    needsApproval && !guest.approvalId && '请选择审批单号',
    policy.projectRequired && !guest.projectId && '请选择项目编号',
  ]
    .filter(Boolean)
    .join();
}
