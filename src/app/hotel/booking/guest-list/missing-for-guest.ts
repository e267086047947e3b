import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import type { HotelEmployeeGuest } from '../../order-records';

/** Lists the data that the organisation requires and this colleague does not have yet. */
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
