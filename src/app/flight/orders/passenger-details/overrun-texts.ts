import { reasonLabels } from '../../shared/policy-violations';
import type { FlightOverrunInfo } from '../../shared/order-records';

export interface OverrunTexts {
  warnings: string[];
  reasons: string[];
}

interface PolicyRule {
  isBroken?: boolean;
  warning?: string;
  reason?: string;
  label: string;
}

const policyRulesOf = (info: FlightOverrunInfo): PolicyRule[] => [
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
 * Returns all warnings and reasons that the gateway has sent for a corporate order, or none if the order
 * keeps to the travel policy.
 */
export function corporateOverrunTexts(info: FlightOverrunInfo): OverrunTexts {
  const rules = policyRulesOf(info);
  if (!rules.some(rule => rule.isBroken)) return { warnings: [], reasons: [] };
  return {
    warnings: filled(rules.map(rule => rule.warning)),
    reasons: filled(rules.map(({ label, reason }) => reason && label + reason)),
  };
}

/**
 * Returns the warnings and reasons for each policy rule that a government order breaks. `slice` leaves out
 * the last rule, a limit for discounts, which the pages of government orders don't show.
 */
export function governmentOverrunTexts(info: FlightOverrunInfo): OverrunTexts {
  const broken = policyRulesOf(info)
    .slice(0, 3)
    .filter(rule => rule.isBroken);
  return {
    warnings: filled(broken.map(rule => rule.warning)),
    reasons: filled(broken.map(rule => rule.reason)),
  };
}
