import type { ApplicationCost, ApplicationTerms } from '@app/booking/application-terms';
import type { RefundChoice } from '@app/hotel/orders/refund/refund-choice';
import { stayLines } from '@app/hotel/orders/refund/refund-terms';
import { momentOf } from '@app/shared/format/dates/moment-of';
import { yuanText } from '@app/shared/format/money';
import type { IntHotelOrder } from '../../order-records';
import { guestNames } from '../guest-names';
import { type RefundEstimate, checkFreeReturnTimeLimit, refundEstimateOf } from './refund-rules';

/** An order with all that tells what it costs to give it back at a moment. */
export interface StayToReturn {
  order: IntHotelOrder;
  /** Of the agency, for each night of each room; unknown after a failure. */
  serviceFee?: number | null;
  now: number;
}

/** Past the free deadline only the hotel can tell what it keeps, unless it has named that. */
export const isSumKnown = (
  { order, now }: Pick<StayToReturn, 'now' | 'order'>,
  { total, handlingFee }: RefundEstimate,
): boolean => total !== undefined && (handlingFee > 0 || !checkFreeReturnTimeLimit(order, now));

/** The step of the hotel's table that holds now. */
function stepCost({ order, now }: StayToReturn): ApplicationCost[] {
  const steps = order.hotel?.roomInfo?.cancellationPolicies ?? [];
  const step = steps.filter(({ fromDate }) => momentOf(fromDate) <= now).at(-1);
  return step ? [{ name: '退订政策', text: `${step.fromDate}起扣取${yuanText(step.amount)}` }] : [];
}

export function refundTerms(stay: StayToReturn, choice: RefundChoice): ApplicationTerms {
  const { order, serviceFee } = stay;
  const { hotel, rooms } = order;
  const estimate = refundEstimateOf(order, choice, serviceFee);
  const isKnown = isSumKnown(stay, estimate);
  const guestsOf = (room: IntHotelOrder['rooms'][number]) => room.guests.map(guest => guestNames(guest)[0]);
  return {
    about: [
      hotel?.nameCn || hotel?.name || '',
      ...stayLines(rooms, choice, (room, index) => `房间${index + 1} ${guestsOf(room).join('、')}`),
    ].filter(Boolean),
    costs: [
      { name: '退还费用', text: isKnown ? yuanText(estimate.total) : '以酒店确认为准' },
      ...(estimate.handlingFee > 0
        ? [{ name: '预估退订手续费', text: yuanText(estimate.handlingFee) }]
        : isKnown
          ? []
          : stepCost(stay)),
    ],
  };
}
