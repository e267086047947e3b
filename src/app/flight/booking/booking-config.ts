import type { FlightPolicyImplementMixed } from '@app/policy/policy-implement';
import type { FlightFillOrderConfigStatus } from '../shared/booking-records';

/** On private trips the traveller pays, and the organisation's approvals and custom field don't apply. */
export const privateConfig: FlightFillOrderConfigStatus = { isPersonallyPay: true };

/**
 * The settings of the booking form for a business trip, taken from the organisation's travel policy.
 * Employees with `wasGreenChannel` need no travel approval and don't see the custom field.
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
