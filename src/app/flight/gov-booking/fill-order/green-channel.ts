import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { PolicyViolations } from '../../shared/policy-violations';

const greenChannel = '绿色通道';

/**
 * Returns the reasons for exceeding the travel policy, for employees with `wasGreenChannel`. They must give a
 * reason only for a discount above the limit; for other violations, "绿色通道" is filled in.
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
