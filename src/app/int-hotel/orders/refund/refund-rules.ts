import {
  type RefundChoice,
  chosenNightsOf,
  isRoomChosen,
  nightKey,
} from '@app/hotel/orders/refund/refund-choice';
import { dateText } from '@app/shared/format/dates/day-text';
import { sumOfYuan } from '@app/shared/format/money';
import type { IntHotelOrder, IntHotelOrderNight, IntHotelRefundRequest } from '../../order-records';
import { currentStepOf, isStillFree } from '../../shared/cancellation-terms/cancellation-terms';
import { type ReturnDay, isOpen, returnDaysOf } from '../order-detail/order-rules';

type Rooms = Pick<IntHotelOrder, 'rooms'>;

/** All that is left to give back, or only what lies between two days. */
export function refundableNightsOf({ rooms }: Rooms, [from, to]: readonly string[] = []): RefundChoice {
  // A night may come with the hours of arrival and departure.
  const isWithin = ({ begin, end }: IntHotelOrderNight) =>
    !from || (dateText(begin) >= from && dateText(end) <= to);
  return new Set(
    rooms.flatMap(room =>
      room.dayInfos.filter(night => isOpen(night) && isWithin(night)).map(night => nightKey(room, night)),
    ),
  );
}

/** The first and the last day of what is left to give back. */
export function openDaysOf({ rooms }: Rooms): string[] {
  const nights = rooms.flatMap(({ dayInfos }) => dayInfos.filter(isOpen));
  const days = nights.flatMap(({ begin, end }) => [dateText(begin), dateText(end)]).sort();
  return days.length ? [days[0], days.at(-1)!] : [];
}

/** Whether the order, loaded anew, still has all that was chosen. */
export function isStillOpen(order: Rooms, choice: RefundChoice): boolean {
  const open = refundableNightsOf(order);
  return [...choice].every(night => open.has(night));
}

/** Over time: nothing promises that the stay can still be given back for nothing. */
export function checkFreeReturnTimeLimit({ hotel }: Pick<IntHotelOrder, 'hotel'>, now: number): boolean {
  return !isStillFree(hotel?.roomInfo ?? {}, now);
}

/** A night that was given back before makes each further refund a part. */
export function processReturnInfo(
  { rooms }: Rooms,
  choice: RefundChoice,
): Pick<IntHotelRefundRequest, 'mode' | 'returnRooms'> {
  const returnRooms = rooms
    .filter(room => isRoomChosen(room, choice))
    .map(room => {
      const dayIds = chosenNightsOf(room, choice).map(({ id }) => id);
      return { dayIds, subOrderId: room.subOrderId, wholeReturn: dayIds.length === room.dayInfos.length };
    });
  const isWhole = returnRooms.length === rooms.length && returnRooms.every(({ wholeReturn }) => wholeReturn);
  return { mode: isWhole ? 'WholeReturn' : 'PartReturn', returnRooms };
}

/** An order with all that tells what it costs to give it back at a moment. */
export interface StayToReturn {
  order: IntHotelOrder;
  /** Of the agency, for each night of each room; unknown after a failure. */
  serviceFee?: number | null;
  now: number;
}

export interface RefundEstimate {
  days: ReturnDay[];
  /** Of all rooms together. */
  nightCount: number;
  /** What the hotel is likely to keep; unknown where only the hotel can tell. */
  handlingFee?: number;
  /** Unknown as long as a fee or the price of the nights is. */
  total?: number;
}

/** The hotel names its estimate for a whole refund only, and need not renew it once the free deadline has passed. */
function handlingFeeOf({ hotel }: Pick<IntHotelOrder, 'hotel'>, isWhole: boolean, now: number) {
  const terms = hotel?.roomInfo ?? {};
  const estimate = isWhole ? sumOfYuan(terms.estimateReturnHandingFee) : 0;
  if (isStillFree(terms, now)) return estimate;
  const isCurrent = estimate > 0 && estimate >= Number(currentStepOf(terms, now)?.amount ?? 0);
  return terms.canReturn && isCurrent ? estimate : undefined;
}

/** What comes back; `serviceFee` is taken for each night of each room. */
export function refundEstimateOf(
  { order, serviceFee, now }: StayToReturn,
  choice: RefundChoice,
): RefundEstimate {
  const nights = order.rooms.flatMap(room => chosenNightsOf(room, choice));
  const handlingFee = handlingFeeOf(order, processReturnInfo(order, choice).mode === 'WholeReturn', now);
  const price = sumOfYuan(...nights.map(({ roomFee }) => roomFee));
  const isKnown = serviceFee != null && handlingFee !== undefined && price > 0;
  return {
    days: returnDaysOf(nights),
    nightCount: nights.length,
    handlingFee,
    total: isKnown ? Math.max(0, sumOfYuan(price, -serviceFee * nights.length, -handlingFee)) : undefined,
  };
}
