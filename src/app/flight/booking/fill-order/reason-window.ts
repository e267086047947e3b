/*
 * Opens the reason page in a pop-up window and hands back what the user entered there. The page
 * gets the selectable reasons from the policy, the violations, and the texts given so far, all as
 * component properties.
 */
import type { PopWindowService } from '@app/core/feedback/pop-window.service';
import { OverrunReasonPage } from '@app/policy/overrun-reason-modal/overrun-reason.page';
import type { OverrunReasonTexts } from '../../shared/booking-records';
import type { PolicyViolations, ReasonLists } from '../../shared/policy-violations';

/**
 * Asks the user for the reasons for exceeding the travel policy. Returns `undefined` if the user closes the
 * window.
 */
export async function askReasons(
  windows: PopWindowService,
  policy: ReasonLists,
  violations: PolicyViolations,
  reasons: OverrunReasonTexts,
): Promise<OverrunReasonTexts | undefined> {
  const {
    flightOverrunPriceReason,
    flightOverrunPreDaysReason,
    flightOverrunDepartureTimeLimitReason,
    flightOverrunDiscountReason,
  } = policy;
  // The spreads share one object with the four lists, and later entries win: a text in reasons
  // would replace a property of the same name from violations.
  const window = await windows.show<OverrunReasonTexts>(
    {
      component: OverrunReasonPage,
      componentProps: {
        flightOverrunPriceReason,
        flightOverrunPreDaysReason,
        flightOverrunDepartureTimeLimitReason,
        flightOverrunDiscountReason,
        ...violations,
        ...reasons,
      },
    },
    false,
  );
  return window.data;
}
