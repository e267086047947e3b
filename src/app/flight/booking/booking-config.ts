import type { FlightPolicyImplementMixed } from '@app/policy/policy-implement';
import type { FlightFillOrderConfigStatus } from '../shared/booking-records';

/** On private trips the traveller pays, and the organisation's approvals and custom field don't apply. */
export const privateConfig: FlightFillOrderConfigStatus = { isPersonallyPay: true };

/**
 * What the organisation's policy requires of a business booking. Employees with `wasGreenChannel` need no
 * approval and no custom field.
 */
export function businessConfig(
  policy: FlightPolicyImplementMixed,
  isPersonallyPay: boolean,
): FlightFillOrderConfigStatus {
  const field = policy.customizeFieldConfig;
  return {
    isPersonallyPay,
    canAddEmployee: policy.canCreateNewEmployee,
    canBookingForOthers: policy.canBookingForOthers,
    wasGreenChannel: policy.wasGreenChannel,
    projectEnabled: policy.projectEnabled,
    projectRequired: policy.projectRequired,
    ...(!policy.wasGreenChannel && {
      approvalEnabled: policy.approvalEnabled,
      approvalRequired: policy.approvalRequired,
      canInputApproval: policy.inputApprovalNoEnabled,
      useCustomizeField: field?.useCustomizeField,
      customizeFieldRequired: !!field?.useCustomizeField && !!field.customizeFieldRequired,
    }),
  };
}
