import type { EmployeeBookingConfig } from '@app/core/session/records';
import { InsuranceMode } from './records';
import type {
  CorpBookingSetting,
  CustomizeFieldConfig,
  InsurancePolicy,
  OverrunReasonOptions,
} from './records';

/** The insurance policy with what its mode means for a business trip; no flags without a policy. */
export interface InsuranceImplement extends InsurancePolicy {
  buyVoluntarily?: boolean;
  buyCompulsively?: boolean;
  useFreeInsurance?: boolean;
}
export interface CorpBookingImplement extends CorpBookingSetting {
  insurancePolicy: InsuranceImplement;
}

/** What holds for a booking once the organisation's setting and the employee's own are merged. */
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

/** The organisation's own field, where its bookings have one. */
export const customFieldOf = ({
  customizeFieldConfig: field,
}: Partial<PolicyImplementMixed>): CustomizeFieldConfig | undefined =>
  field?.useCustomizeField ? field : undefined;

/** The gateway also sends a list where the organisation has set none: it is neither enabled nor has reasons. */
export const reasonsInForce = (list: OverrunReasonOptions | undefined): OverrunReasonOptions | undefined =>
  list?.enabled || list?.optionItems?.length ? list : undefined;

/** An organisation may have set nothing at all. */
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
