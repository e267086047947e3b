/*
 * Turns fields of cabins, stops, trips and identity checks into the short texts of flight pages,
 * and finds the cheapest cabin of given types. The functions don't depend on each other or on an
 * order of calls. Missing input gives an empty text, null, undefined or a default label, depending
 * on the function, so callers must check which one they get.
 */
import { FlightBunkTag } from '@app/core/constants';
import type { BunkInfo, FlightStop } from '@app/flight/shared/flight-records';
import { DateUtils } from '../dates/date-utils';

export const BunkNames: Readonly<Record<string, string>> = {
  Y: '经济舱',
  W: '超级经济舱',
  C: '商务舱',
  F: '头等舱',
};

export function bunkName<T extends string | null | undefined>(code: T): T | string {
  // An unknown code is returned as it is, and null or undefined stays what it was.
  return BunkNames[code ?? ''] ?? code;
}

/** Returns a text such as "剩3张" if only a few seats are left, otherwise null. */
export function seatsLeftText(seats: number | null | undefined, threshold = 5): string | null {
  // The threshold itself is included, and 0 seats give '剩0张', not null.
  return seats !== null && seats !== undefined && seats <= threshold ? `剩${seats}张` : null;
}

export function discountText(discount: number | string | null | undefined): string {
  if (!discount) return '';
  if (typeof discount === 'string') return discount;
  // The number is in tenths of the full price: 8.5 gives '8.5折', and 10 or more means full price.
  // Zero has already returned ''.
  return discount >= 10 ? '全价' : `${discount.toFixed(1)}折`;
}

const tagsWithPoints: readonly unknown[] = [
  FlightBunkTag.MovariNormal,
  FlightBunkTag.MovariPreferentialPrice,
];

export function prizePointText(
  bunk: Pick<BunkInfo, 'bunkTag' | 'adultPrice'> | null | undefined,
): string | null {
  const points = bunk?.adultPrice?.points ?? 0;
  return points > 0 && tagsWithPoints.includes(bunk?.bunkTag) ? `奖励${points}积分` : null;
}

/**
 * Returns the cheapest cabin of these types that costs at least `minPrice`. Don't pass "Y" (economy class)
 * together with other types: the function then returns only economy cabins, and undefined if another type is
 * cheaper.
 */
export function findLowPriceBunk<Bunk extends Pick<BunkInfo, 'bunkType' | 'adultPrice'>>(
  bunks: readonly Bunk[],
  bunkTypes: readonly string[],
  minPrice: number,
): Bunk | undefined {
  // A cabin without a price becomes -1, so any `minPrice` from 0 up leaves it out.
  const prices = bunks
    .filter(bunk => bunkTypes.includes(bunk.bunkType))
    .map(bunk => bunk.adultPrice?.factBunkPrice ?? -1)
    .filter(price => price >= minPrice);
  // `Math.min()` without arguments is Infinity, so the empty case must end here.
  if (!prices.length) return undefined;
  const lowest = Math.min(...prices);
  // The price list no longer knows its cabins, so they are searched again by price. The comparison
  // with 'Y' stops an economy cabin at the same price from being taken: for C and F with a lowest
  // price of 900, a Y cabin at 900 is skipped and the C cabin is found.
  return bunks.find(
    bunk => bunk.adultPrice?.factBunkPrice === lowest && (bunk.bunkType === 'Y') === bunkTypes.includes('Y'),
  );
}

export function stopTimesText(stops: readonly FlightStop[] | null | undefined): string {
  return (stops ?? [])
    .map(stop => [stop.arrivalDateTime, stop.departureDateTime].map(DateUtils.getHHmmFormatTime).join('-'))
    .join(',');
}

export function tripTypeText(isRoundTrip: boolean | null | undefined, tripIndex = 0, prefix = ''): string {
  // `prefix` and `tripIndex` matter only for a round trip; every index other than 0 is the return
  // flight.
  return isRoundTrip ? prefix + (tripIndex === 0 ? '去程' : '返程') : '单程';
}

/** Returns the departure or arrival city from a text such as "上海-东京". */
export function cityOfRoute(route: string | null | undefined, which: string): string {
  const [departure, arrival = ''] = (route ?? '').split('-');
  return which === 'departure' ? departure : which === 'arrival' ? arrival : '';
}

export interface VerifyState {
  text: string;
  type: string;
}

const verifyStates: Readonly<Record<string, VerifyState>> = {
  Success: { text: '核验通过', type: 'Success' },
  WaitVerify: { text: '转人工核验', type: 'WaitVerify' },
  None: { text: '核验超时', type: 'TimeOut' },
  Failure: { text: '核验失败', type: 'Failure' },
};

export function verifyStateOf(record: { readonly verifyStatus?: string } | null | undefined): VerifyState {
  const state = record?.verifyStatus ?? 'WaitVerify';
  // A record without a status gets the type 'WaitVerify' but the text '核验中...', unlike a stored
  // 'WaitVerify', which gives '转人工核验'.
  const known = record?.verifyStatus ? verifyStates[state] : undefined;
  // The spread returns a new object, so a caller that changes it leaves the shared table alone.
  return { ...(known ?? { text: '核验中...', type: state }) };
}
