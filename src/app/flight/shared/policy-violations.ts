import type { FlightPolicyImplementMixed } from '@app/policy/policy-implement';
import type {
  FlightCheckRequest,
  FlightTravellerPolicyCheck,
  OverrunReasonOptions,
  SegmentOverrunInfo,
} from '@app/policy/records';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { FillOrderPassenger, FlightBookingRoute, OverrunReasonTexts } from './booking-records';
import type { FlightRouteInfo } from './flight-records';

/** Which kinds of policy violations there are, among all passengers and routes. */
export interface PolicyViolations {
  isLowPriceViolation: boolean;
  isPreDaysViolation: boolean;
  isDepartureTimeLimit: boolean;
  isDiscountViolation: boolean;
}

export function violationsOf(
  checks: readonly FlightTravellerPolicyCheck[] | null | undefined,
): PolicyViolations {
  // A domestic route is a single flight, so `segmentOverruns` has only one entry.
  const flights = (checks ?? [])
    .flatMap(check => check.routeOverruns ?? [])
    .map(route => route.segmentOverruns?.[0]);
  const has = (broken: (flight: SegmentOverrunInfo) => boolean | undefined) =>
    flights.some(flight => !!flight && !!broken(flight));
  return {
    isLowPriceViolation: has(
      flight =>
        flight.compareHoursInfo?.compareHoursOverrun ||
        flight.curFlightLowPriceInfo?.curFlightLowestOverrun ||
        flight.twoCabinInfo?.twoCabinOverrun,
    ),
    isPreDaysViolation: has(flight => flight.preDaysInfo?.preDaysOverrun),
    isDepartureTimeLimit: has(flight => flight.departureTimeLimitInfo?.departureTimeLimitOverrun),
    isDiscountViolation: has(flight => flight.discountInfo?.discountOverrun),
  };
}

/** The labels in front of the reasons that the user has given for policy violations. */
export const reasonLabels = {
  lowPrice: '未定低价原因:',
  preDays: '未提前预订原因:',
  departureTimeLimit: '未选择指定时段航班原因:',
  discount: '未预订指定折扣以下原因:',
} as const;

/** The reasons that the policy offers for each kind of violation. */
export type ReasonLists = Pick<
  FlightPolicyImplementMixed,
  | 'flightOverrunPriceReason'
  | 'flightOverrunPreDaysReason'
  | 'flightOverrunDepartureTimeLimitReason'
  | 'flightOverrunDiscountReason'
>;

/**
 * Whether the user needn't give a reason for this rule: the rule isn't broken, the policy offers no reasons
 * for it, or the user has already chosen one.
 */
const needsNoReason = (
  isBroken: boolean,
  reasons: OverrunReasonOptions | undefined,
  text?: string,
): boolean => !isBroken || !reasons || !!text?.trim();

/** Whether every violation has the reason that the policy requires. */
export function hasAllReasons(
  violations: PolicyViolations,
  policy: ReasonLists,
  texts: OverrunReasonTexts,
): boolean {
  return (
    needsNoReason(
      violations.isLowPriceViolation,
      policy.flightOverrunPriceReason,
      texts.lowPriceReasonText,
    ) &&
    needsNoReason(
      violations.isPreDaysViolation,
      policy.flightOverrunPreDaysReason,
      texts.preDaysReasonText,
    ) &&
    needsNoReason(
      violations.isDepartureTimeLimit,
      policy.flightOverrunDepartureTimeLimitReason,
      texts.departureTimeLimitReasonText,
    ) &&
    needsNoReason(
      violations.isDiscountViolation,
      policy.flightOverrunDiscountReason,
      texts.overrunDiscountReasonText,
    )
  );
}

/** Whether the user has to choose a reason for any of the violations. */
export const needsReasons = (violations: PolicyViolations, policy: ReasonLists): boolean =>
  !hasAllReasons(violations, policy, {});

/** Converts the chosen flights for the order request, outbound first. */
export const bookingRoutesOf = (flightRoutes: readonly FlightRouteInfo[]): FlightBookingRoute[] =>
  flightRoutes.slice(0, 2).map(({ bunk, flightsId, flightInfo }) => ({
    segments: [
      {
        bunkId: bunk?.id ?? '',
        flightsId: flightsId ?? '',
        flightId: flightInfo.id,
        ignoreOverrunCheckForRecommendPrice: false,
      },
    ],
  }));

/** Returns the request that checks whether these flights keep the travel policy. */
export const policyCheckOf = (
  passengers: readonly FillOrderPassenger[],
  routes: FlightBookingRoute[],
): FlightCheckRequest => ({
  passengers: passengers.map(passenger => ({
    projectId: passenger.projectId,
    employeeId: passenger.id,
    travellerName: NameUtils.getName(passenger),
  })),
  routes,
  travelType: 'OnBusiness',
});
