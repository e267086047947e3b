import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { PolicyViolations } from '../../shared/policy-violations';

const greenChannel = '绿色通道';

/**
 * Employees with `wasGreenChannel` give a reason only for a discount above the limit. The reasons for other
 * policy violations are filled in.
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
