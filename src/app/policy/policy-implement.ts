import type { EmployeeBookingConfig } from '@app/core/session/records';
import { InsuranceMode } from './records';
import type {
  CorpBookingSetting,
  CustomizeFieldConfig,
  InsurancePolicy,
  OverrunReasonOptions,
} from './records';

/**
 * The organisation's rules for buying insurance, with one flag for each `InsuranceMode`. Without such rules,
 * the flags are absent.
 */
export interface InsuranceImplement extends InsurancePolicy {
  buyVoluntarily?: boolean;
  buyCompulsively?: boolean;
  useFreeInsurance?: boolean;
}
export interface CorpBookingImplement extends CorpBookingSetting {
  insurancePolicy: InsuranceImplement;
}

/** The organisation's booking settings, combined with those of the signed-in employee. */
export interface PolicyImplementMixed {
  /**
   * Whether bookings may use a travel approval. Always false for employees who are exempt from approval
   * (`wasGreenChannel`).
   */
  approvalEnabled: boolean;
  approvalRequired: boolean;
  inputApprovalNoEnabled: boolean;
  projectEnabled: boolean;
  projectRequired: boolean;
  wasGreenChannel: boolean;
  canBookingForOthers: boolean;
  canCreateNewEmployee: boolean;
  creditEnableMixed: boolean;
  customizeFieldConfig?: CustomizeFieldConfig;
}
export interface FlightPolicyImplementMixed extends PolicyImplementMixed {
  flightOverrunPriceReason?: OverrunReasonOptions;
  flightOverrunDiscountReason?: OverrunReasonOptions;
  flightOverrunPreDaysReason?: OverrunReasonOptions;
  flightOverrunDepartureTimeLimitReason?: OverrunReasonOptions;
  corpCreditEnabled: boolean;
  employeeCreditEnable: boolean;
  insurancePolicy: InsuranceImplement;
}
export interface HotelPolicyImplementMixed extends PolicyImplementMixed {
  hotelOverrunReason?: OverrunReasonOptions;
}
export interface TrainPolicyImplementMixed extends PolicyImplementMixed {
  insurancePolicy: InsuranceImplement;
}

/** The field that the organisation has added to its booking forms, if it is enabled. */
export const customFieldOf = ({
  customizeFieldConfig: field,
}: Partial<PolicyImplementMixed>): CustomizeFieldConfig | undefined =>
  field?.useCustomizeField ? field : undefined;

/**
 * Returns the reasons from which the user must choose after violating the travel policy, or undefined if the
 * user needs no reason. A list that offers a reason, or only "其他" for typed ones, is used even if `enabled`
 * is false: that flag switches off only the reasons for refunds and changes.
 */
export const reasonsInForce = (list: OverrunReasonOptions | undefined): OverrunReasonOptions | undefined =>
  list?.enabled || list?.optionItems?.length || list?.supportItemOthers ? list : undefined;

/**
 * Adds the flags of `InsuranceImplement` to the organisation's booking settings. `setting` is null if the
 * organisation has no booking settings.
 */
export function withInsuranceFlags(setting: CorpBookingSetting | null): CorpBookingImplement {
  const policy = setting?.insurancePolicy;
  if (!policy) return { ...setting, insurancePolicy: {} };
  const mode = policy.currentInsuranceDetail?.insuranceMode;
  return {
    ...setting,
    insurancePolicy: {
      ...policy,
      buyVoluntarily: mode === InsuranceMode.Optional,
      buyCompulsively: mode === InsuranceMode.Required,
      useFreeInsurance: mode === InsuranceMode.Free,
    },
  };
}

export function mixPolicy(
  setting: CorpBookingSetting,
  employee: EmployeeBookingConfig,
): PolicyImplementMixed {
  const wasGreenChannel = !!employee.wasGreenChannel;
  const approvalEnabled = !!setting.approvalEnabled && !wasGreenChannel;
  return {
    approvalEnabled,
    approvalRequired: approvalEnabled && !!setting.approvalRequired,
    inputApprovalNoEnabled: setting.approvalPolicyType === 'FillApprovalNoOnly',
    projectEnabled: !!setting.projectEnabled,
    projectRequired: !!setting.projectEnabled && !!setting.projectRequired,
    wasGreenChannel,
    canBookingForOthers: !!employee.canBookingForOthers,
    canCreateNewEmployee: !!employee.canCreateNewEmployee,
    creditEnableMixed: !!setting.creditEnabled && !!employee.creditEnabled,
    customizeFieldConfig: setting.customizeFieldConfig,
  };
}
