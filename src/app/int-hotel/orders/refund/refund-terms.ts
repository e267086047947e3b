/*
 * Builds the texts that the user confirms before a refund: the hotel and chosen nights, then the
 * costs. The numbers come from `refundEstimateOf`; where it has no handling fee, `policyCost`
 * supplies the cancellation rule instead.
 */
import type { AfterSalesCost, AfterSalesTerms } from '@app/booking/after-sales-terms';
import type { RefundChoice } from '@app/hotel/orders/refund/refund-choice';
import { stayLines } from '@app/hotel/orders/refund/refund-terms';
import { yuanText } from '@app/shared/format/money';
import type { IntHotelOrder } from '../../order-records';
import { guestNames } from '../guest-names';
import { currentStepOf } from '../../shared/cancellation-terms/cancellation-terms';
import { type StayToRefund, refundEstimateOf } from './refund-rules';

/**
 * The hotel's cancellation terms. They are shown if the gateway has no estimate of the hotel's fee, for
 * example because the user refunds only some of the nights.
 */
function policyCost({ order, now }: StayToRefund): AfterSalesCost[] {
  const terms = order.hotel?.roomInfo;
  if (!terms) return [];
  // Comes before the steps, so an order that can't be refunded never shows a fee. A missing
  // `canReturn` counts as no.
  if (!terms.canReturn) return [{ name: '退订规则', text: '不可退订' }];
  const step = currentStepOf(terms, now);
  return step
    ? [{ name: '退订规则', text: `北京时间${step.fromDate}起退订，扣取${yuanText(step.amount || 0)}` }]
    : [];
}

export function refundTerms(stay: StayToRefund, choice: RefundChoice): AfterSalesTerms {
  const { hotel, rooms } = stay.order;
  // An undefined `handlingFee` means unknown and brings in the cancellation rule. 0 means free and
  // adds no line at all.
  const { handlingFee, total } = refundEstimateOf(stay, choice);
  const guestsOf = (room: IntHotelOrder['rooms'][number]) => room.guests.map(guest => guestNames(guest)[0]);
  return {
    about: [
      hotel?.nameCn || hotel?.name || '',
      ...stayLines(rooms, choice, (room, index) => `房间${index + 1} ${guestsOf(room).join('、')}`),
    ].filter(Boolean),
    costs: [
      { name: '退还费用', text: total === undefined ? '以酒店确认为准' : yuanText(total) },
      ...(handlingFee === undefined ? policyCost(stay) : []),
      ...(handlingFee ? [{ name: '预估退订手续费', text: yuanText(handlingFee) }] : []),
    ],
  };
}
