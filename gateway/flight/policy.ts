/*
 * Compares chosen flights with the travel policy of the user's organisation and describes each
 * violation in words that the app can show. `overrunsOf` reads the policy, finds the offer behind
 * each segment and lets `violationsOf` test it rule by rule. An empty record means that nothing
 * was violated, so a new rule must add a key only when it is broken. The small `breaks…` tests
 * serve twice: they judge the chosen cabin, and they keep `cheapest` from recommending an offer
 * that would itself break the policy.
 */
import type { FlightBunkRequest } from '../../src/app/flight/shared/flight-records.ts';
import type {
  FlightCheckRequest,
  FlightPolicyConfig,
  FlightTravellerPolicyCheck,
  RecommendPriceInfo,
  RouteOverrunInfo,
  SegmentOverrunInfo,
  TimeWindow,
} from '../../src/app/policy/records.ts';
import { requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { day } from '../clock.ts';
import { findOffer } from './flights.ts';
import type { Bunk, Flight, Offer } from './flights.ts';
import { policyOf } from '../policy.ts';

/**
 * Cuts the time out of the text: "2030-05-04T07:30:00" gives "07:30".
 */
const timeOf = (flight: Flight): string => flight.departure.dateTime.slice(11, 16);
/**
 * Both times are read as UTC, so the time zone of the server and its clock changes don't affect
 * the distance. 08:00 and 10:30 on the same day are 2.5 hours apart, in either order.
 */
const hoursBetween = (one: Flight, next: Flight): number =>
  Math.abs(Date.parse(`${one.departure.dateTime}Z`) - Date.parse(`${next.departure.dateTime}Z`)) / 3_600_000;
const priceOf = (bunk: Bunk): number => bunk.adultPrice.factBunkPrice;

function windowsOn(policy: FlightPolicyConfig, flight: Flight): TimeWindow[] {
  // Takes the calendar date as UTC midnight and asks for the UTC weekday, which avoids a shift to
  // the day before on servers in other time zones.
  const weekday = new Date(`${flight.departure.dateTime.slice(0, 10)}T00:00Z`).getUTCDay();
  const isWeekend = weekday === 0 || weekday === 6;
  return (isWeekend ? policy.limitedDepartureTimeInWeekend : policy.limitedDepartureTimeInWeekday) ?? [];
}

/**
 * Comparing texts works because the times have the form HH:MM with leading zeros. Both ends belong
 * to the window, and a window can't run past midnight. With the limit enabled but no window for
 * that day, any departure is a violation.
 */
const breaksWindow = (policy: FlightPolicyConfig, flight: Flight): boolean =>
  !!policy.departureTimeLimitEnabled &&
  !windowsOn(policy, flight).some(
    ({ startTime, endTime }) => timeOf(flight) >= startTime && timeOf(flight) <= endTime,
  );
const breaksCabin = (policy: FlightPolicyConfig, bunk: Bunk): boolean =>
  !!policy.twoCabinEnabled && bunk.bunkType !== 'Y';
/**
 * A discount equal to the limit is still allowed: with a limit of 8, a value of 8 passes and 8.5
 * doesn't. Without a limit, 10 is used.
 */
const breaksDiscount = (policy: FlightPolicyConfig, bunk: Bunk): boolean =>
  !!policy.discountLimitEnabled && bunk.adultPrice.discount > (policy.discountLimit ?? 10);

/** The cheapest cabin of these flights that is available and within the travel policy. */
function cheapest(policy: FlightPolicyConfig, flights: readonly Flight[]) {
  // Yields undefined if no cabin qualifies, so callers have to test the result. Of several cabins
  // with the same price, the first one in the search result wins.
  return flights
    .filter(flight => !flight.codeShare && flight.canBookingOnLine !== false && !breaksWindow(policy, flight))
    .flatMap(flight => flight.bunks.map(bunk => ({ flight, bunk })))
    .filter(({ bunk }) => bunk.remainNum > 0 && !breaksCabin(policy, bunk) && !breaksDiscount(policy, bunk))
    .sort((one, next) => priceOf(one.bunk) - priceOf(next.bunk))[0];
}

function violationsOf(
  policy: FlightPolicyConfig,
  { flights, flight, bunk }: Offer,
  { flightsId, ignoreOverrunCheckForRecommendPrice: isOfferSettled }: FlightBunkRequest,
): SegmentOverrunInfo {
  const violations: SegmentOverrunInfo = {};
  const price = priceOf(bunk);
  // Both price comparisons depend on this one switch. They are skipped when the request says that
  // the recommended offer is settled, while the rules further down still apply.
  if (policy.compareHoursEnabled && !isOfferSettled) {
    const hours = policy.compareHours ?? 2;
    // The chosen flight is in this list too, at a distance of 0 hours, and so is a flight at
    // exactly the limit.
    const near = flights.filter(other => hoursBetween(other, flight) <= hours);
    const best = cheapest(policy, near);
    // Only a strictly lower price counts. If 900 was chosen and 650 is available, `priceDiff` is
    // 250; at equal prices there is no violation.
    if (best && priceOf(best.bunk) < price) {
      const recommended: RecommendPriceInfo = {
        flightsId,
        flightId: best.flight.id,
        bunkId: best.bunk.id,
        flightNo: best.flight.flightNo,
        departureDateTime: best.flight.departure.dateTime,
        price: priceOf(best.bunk),
        priceDiff: price - priceOf(best.bunk),
      };
      violations.recommendPriceInfo = recommended;
      violations.compareHoursInfo = {
        compareHoursOverrun: true,
        compareHoursWarningMsg: `前后${hours}小时内最低价为￥${recommended.price}（${recommended.flightNo}）`,
      };
    }
    // Repeats the search within the chosen flight alone, so a traveller who keeps the flight still
    // learns of a cheaper cabin on it.
    const lowestHere = cheapest(policy, [flight]);
    if (lowestHere && priceOf(lowestHere.bunk) < price) {
      violations.curFlightLowPriceInfo = {
        curFlightLowestOverrun: true,
        curFlightLowestWarningMsg: `未选择本航班最低价舱位（￥${priceOf(lowestHere.bunk)}）`,
      };
    }
  }
  if (breaksDiscount(policy, bunk)) {
    violations.discountInfo = {
      discountOverrun: true,
      discountWarningMsg: `折扣高于差旅标准（${policy.discountLimit}折）`,
    };
  }
  // ISO dates can be compared as texts. With three days required, a request on 1 May is in order
  // for a flight on 4 May and a violation for one on 3 May.
  if (policy.preDaysEnabled && flight.departure.dateTime.slice(0, 10) < day(policy.preDays ?? 0)) {
    violations.preDaysInfo = { preDaysOverrun: true, preDaysWarningMsg: `未提前${policy.preDays}天预订` };
  }
  if (breaksCabin(policy, bunk)) {
    violations.twoCabinInfo = { twoCabinOverrun: true, twoCabinWarningMsg: '差旅标准仅允许预订经济舱' };
  }
  if (breaksWindow(policy, flight)) {
    const allowed = windowsOn(policy, flight).map(({ startTime, endTime }) => `${startTime}-${endTime}`);
    violations.departureTimeLimitInfo = {
      departureTimeLimitOverrun: true,
      departureTimeLimitWarningMsg: `起飞时间不在允许的时段内（${allowed.join('、')}）`,
    };
  }
  return violations;
}

/** Checks each route against the travel policy of the user's organisation and returns the violations. */
export function overrunsOf(call: Call<object>, routes: FlightCheckRequest['routes']): RouteOverrunInfo[] {
  const policy = policyOf(call).travelPolicy?.domesticFlightPolicy?.policyConfig;
  const checkSegment = (key: FlightBunkRequest): SegmentOverrunInfo => {
    // Without an enabled policy or a chosen cabin there is nothing to judge, which counts as no
    // violation.
    if (!policy?.enabled || !key.bunkId) return {};
    try {
      return violationsOf(policy, findOffer(call.serverState, key), key);
    } catch {
      // The search result has expired. Only the order is refused for that, with a code for which the app offers a
      // new search.
      return {};
    }
  };
  // The results keep the order of the routes and segments, so callers can match them by index. One
  // violated segment marks its whole route.
  return routes.map(({ segments }) => {
    const segmentOverruns = segments.map(checkSegment);
    return {
      overrun: segmentOverruns.some(violations => Object.keys(violations).length > 0),
      segmentOverruns,
    };
  });
}

/**
 * Checks the chosen flights against the travel policy. Returns one result for each passenger. All are equal,
 * because the stand-in gateway ignores the ranks of employees.
 */
function checkTravellers(call: Call<FlightCheckRequest>): FlightTravellerPolicyCheck[] {
  requireFields(call.body, 'passengers', 'routes', 'travelType');
  const routeOverruns = overrunsOf(call, call.body.routes);
  const overrun = routeOverruns.some(route => route.overrun);
  // The routes are checked once, and all passengers refer to the same result object.
  return call.body.passengers.map(passenger => ({ passenger, overrun, routeOverruns }));
}

export const flightPolicyArea: Area = {
  signedIn: { '/front/v1/policy/travelPolicy/batchCheckDomesticFlightTraveller': checkTravellers },
};
