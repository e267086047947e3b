import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { Breaches } from '../../shared/breaches';

const greenChannel = '绿色通道';

/** Whoever uses the green channel explains nothing but a discount above the limit. */
export const withGreenChannel = (given: OverrunReasonTexts, breaches: Breaches): OverrunReasonTexts => ({
  ...given,
  lowPriceReasonText: given.lowPriceReasonText || (breaches.isLowPriceViolation ? greenChannel : undefined),
  preDaysReasonText: given.preDaysReasonText || (breaches.isPreDaysViolation ? greenChannel : undefined),
  departureTimeLimitReasonText:
    given.departureTimeLimitReasonText || (breaches.isDepartureTimeLimit ? greenChannel : undefined),
});
