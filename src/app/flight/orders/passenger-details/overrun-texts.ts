import { reasonLabels } from '../../shared/policy-violations';
import type { FlightOverrunInfo } from '../../shared/order-records';

export interface OverrunTexts {
  warnings: string[];
  reasons: string[];
}

interface PolicyViolation {
  isBroken?: boolean;
  warning?: string;
  reason?: string;
  label: string;
}

const violationsOf = (info: FlightOverrunInfo): PolicyViolation[] => [
  {
    isBroken: info.lowPriceOverrun,
    warning: info.lowPriceWarningMsg,
    reason: info.lowPriceReasonText,
    label: reasonLabels.lowPrice,
  },
  {
    isBroken: info.preDaysOverrun,
    warning: info.preDaysWarningMsg,
    reason: info.preDaysReasonMsg,
    label: reasonLabels.preDays,
  },
  {
    isBroken: info.departureTimeLimitOverrun,
    warning: info.departureTimeLimitWarningMsg,
    reason: info.departureTimeLimitReasonMsg,
    label: reasonLabels.departureTimeLimit,
  },
  {
    isBroken: info.discountOverrun,
    warning: info.discountOverrunWarningMsg,
    reason: info.discountOverrunReasonText,
    label: reasonLabels.discount,
  },
];

const filled = (texts: (string | undefined)[]): string[] => texts.filter(text => !!text) as string[];

/**
 * Returns the texts about policy violations in a corporate order. As soon as one rule was broken, these are
 * all texts that the gateway has sent, even those about other rules.
 */
export function corporateOverrunTexts(info: FlightOverrunInfo): OverrunTexts {
  const violations = violationsOf(info);
  if (!violations.some(violation => violation.isBroken)) return { warnings: [], reasons: [] };
  return {
    warnings: filled(violations.map(violation => violation.warning)),
    reasons: filled(violations.map(({ label, reason }) => reason && label + reason)),
  };
}

/**
 * Returns the texts about policy violations in a government order: only those about rules that were broken.
 * `slice` leaves out the last rule, the one about discounts.
 */
export function officialOverrunTexts(info: FlightOverrunInfo): OverrunTexts {
  const broken = violationsOf(info)
    .slice(0, 3)
    .filter(violation => violation.isBroken);
  return {
    warnings: filled(broken.map(violation => violation.warning)),
    reasons: filled(broken.map(violation => violation.reason)),
  };
}
