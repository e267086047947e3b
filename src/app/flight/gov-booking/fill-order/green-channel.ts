import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { PolicyViolations } from '../../shared/policy-violations';

const greenChannel = '绿色通道';

/**
 * Employees with `wasGreenChannel` needn't explain most policy violations: "绿色通道" is filled in as the reason.
 * Only if the fare is above the allowed percentage of the full price, they must give a reason themselves.
 */
export const withGreenChannel = (
  given: OverrunReasonTexts,
  violations: PolicyViolations,
): OverrunReasonTexts => ({
  ...given,
  lowPriceReasonText: given.lowPriceReasonText || (violations.isLowPriceViolation ? greenChannel : undefined),
  preDaysReasonText: given.preDaysReasonText || (violations.isPreDaysViolation ? greenChannel : undefined),
  departureTimeLimitReasonText:
    given.departureTimeLimitReasonText || (violations.isDepartureTimeLimit ? greenChannel : undefined),
});
