import type { EmployeeBookingConfig } from '@app/core/session/records';
import { InsuranceMode } from './records';
import type {
  CorpBookingSetting,
  CustomizeFieldConfig,
  InsurancePolicy,
  OverrunReasonOptions,
} from './records';

/** The insurance policy, with flags for its mode on a business trip. Without a policy there are no flags. */
export interface InsuranceImplement extends InsurancePolicy {
  buyVoluntarily?: boolean;
  buyCompulsively?: boolean;
  useFreeInsurance?: boolean;
}
export interface CorpBookingImplement extends CorpBookingSetting {
  insurancePolicy: InsuranceImplement;
}

/** The organisation's booking settings merged with those of the employee. */
export interface PolicyImplementMixed {
  /** Approval never applies to an employee on the green channel. */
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

/** The organisation's own field, if its bookings have one. */
export const customFieldOf = ({
  customizeFieldConfig: field,
}: Partial<PolicyImplementMixed>): CustomizeFieldConfig | undefined =>
  field?.useCustomizeField ? field : undefined;

/** Without reasons, the gateway may still send a list that is neither enabled nor has entries. */
export const reasonsInForce = (list: OverrunReasonOptions | undefined): OverrunReasonOptions | undefined =>
  list?.enabled || list?.optionItems?.length ? list : undefined;

/** `setting` is null for an organisation that has set nothing at all. */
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
