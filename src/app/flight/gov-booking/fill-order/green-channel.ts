import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { PolicyViolations } from '../../shared/policy-violations';

const greenChannel = '绿色通道';

/** Whoever uses the green channel explains nothing but a discount above the limit. */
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
