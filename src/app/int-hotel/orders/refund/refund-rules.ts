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
import { type RefundDay, isRefundable, refundDaysOf } from '../order-detail/order-rules';

type Rooms = Pick<IntHotelOrder, 'rooms'>;

/** All nights that can still be refunded, or only those between two dates. */
export function refundableNightsOf({ rooms }: Rooms, [from, to]: readonly string[] = []): RefundChoice {
  // The gateway may send the dates of a night with a time.
  const isWithin = ({ begin, end }: IntHotelOrderNight) =>
    !from || (dateText(begin) >= from && dateText(end) <= to);
  return new Set(
    rooms.flatMap(room =>
      room.dayInfos
        .filter(night => isRefundable(night) && isWithin(night))
        .map(night => nightKey(room, night)),
    ),
  );
}

/** The first and last date of the nights that can still be refunded. */
export function refundableDateRangeOf({ rooms }: Rooms): string[] {
  const nights = rooms.flatMap(({ dayInfos }) => dayInfos.filter(isRefundable));
  const days = nights.flatMap(({ begin, end }) => [dateText(begin), dateText(end)]).sort();
  return days.length ? [days[0], days.at(-1)!] : [];
}

/** Whether all chosen nights can still be refunded, according to the reloaded order. */
export function areAllRefundable(order: Rooms, choice: RefundChoice): boolean {
  const refundable = refundableNightsOf(order);
  return [...choice].every(night => refundable.has(night));
}

/**
 * True if a refund may cost a fee: the deadline for free refunds has passed, or the room never had free
 * refunds.
 */
export function checkFreeReturnTimeLimit({ hotel }: Pick<IntHotelOrder, 'hotel'>, now: number): boolean {
  return !isStillFree(hotel?.roomInfo ?? {}, now);
}

/**
 * Returns the fields of the refund request that say what to refund. The mode is "WholeReturn" only if all
 * nights of the order are refunded at once, so never after a partial refund.
 */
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

/** An order with the values that its refund estimate depends on. */
export interface StayToRefund {
  order: IntHotelOrder;
  /** The service fee (系统使用费) for each night of each room. Null or undefined while it is unknown. */
  serviceFee?: number | null;
  now: number;
}

export interface RefundEstimate {
  days: RefundDay[];
  /** The number of nights to refund, all rooms together. */
  nightCount: number;
  /** The estimated fee of the hotel; undefined if only the hotel knows it. */
  handlingFee?: number;
  /** The amount that the user gets back. Undefined while a fee or the price of the nights is unknown. */
  total?: number;
}

/**
 * Returns the hotel's fee for the refund, or undefined if only the hotel knows it. The gateway sends an
 * estimate for the refund of a whole order only. An estimate below the current fee in the cancellation terms
 * is out of date, so it is ignored.
 */
function handlingFeeOf({ hotel }: Pick<IntHotelOrder, 'hotel'>, isWhole: boolean, now: number) {
  const terms = hotel?.roomInfo ?? {};
  const estimate = isWhole ? sumOfYuan(terms.estimateReturnHandingFee) : 0;
  if (isStillFree(terms, now)) return estimate;
  const isCurrent = estimate > 0 && estimate >= Number(currentStepOf(terms, now)?.amount ?? 0);
  return terms.canReturn && isCurrent ? estimate : undefined;
}

/** Estimates the returned amount. `serviceFee` is charged for each night of each room. */
export function refundEstimateOf(
  { order, serviceFee, now }: StayToRefund,
  choice: RefundChoice,
): RefundEstimate {
  const nights = order.rooms.flatMap(room => chosenNightsOf(room, choice));
  const handlingFee = handlingFeeOf(order, processReturnInfo(order, choice).mode === 'WholeReturn', now);
  const price = sumOfYuan(...nights.map(({ roomFee }) => roomFee));
  const isKnown = serviceFee != null && handlingFee !== undefined && price > 0;
  return {
    days: refundDaysOf(nights),
    nightCount: nights.length,
    handlingFee,
    total: isKnown ? Math.max(0, sumOfYuan(price, -serviceFee * nights.length, -handlingFee)) : undefined,
  };
}
