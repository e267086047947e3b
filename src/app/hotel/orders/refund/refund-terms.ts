import type { AfterSalesTerms } from '@app/booking/after-sales-terms';
import { sumOfYuan, yuanText } from '@app/shared/format/money';
import type { HotelOrder, HotelOrderDay } from '../../order-records';
import { stretchesOf } from '../order-detail/order-rules';
import { type RefundChoice, chosenNightsOf, guestNameIn } from './refund-choice';

interface Room {
  readonly subOrderId?: string;
  readonly dayInfos?: readonly Pick<HotelOrderDay, 'begin' | 'end' | 'id'>[];
}

/** Lists the rooms and nights that the user wants to refund, for the confirmation dialog. */
export function stayLines<One extends Room>(
  rooms: readonly One[],
  choice: RefundChoice,
  nameOf: (room: One, index: number) => string,
): string[] {
  const chosen = rooms
    .map((room, index) => ({ name: nameOf(room, index), nights: chosenNightsOf(room, choice) }))
    .filter(({ nights }) => nights.length);
  const names = new Map<string, string[]>();
  for (const { name, nights } of chosen) {
    const days = stretchesOf(nights).join('、');
    names.set(days, [...(names.get(days) ?? []), name]);
  }
  const nightCount = chosen.reduce((sum, { nights }) => sum + nights.length, 0);
  return [
    `退订${chosen.length}间房，共${nightCount}间夜`,
    ...[...names].map(([days, own]) => `${own.join('，')} ${days}`),
  ];
}

/**
 * The details that the user must confirm before a refund: the rooms and nights, their price, and the
 * cancellation terms. These terms are shown as text, because the gateway doesn't send the hotel's fee as an
 * amount.
 */
export function refundTerms(order: HotelOrder, choice: RefundChoice): AfterSalesTerms {
  const { guests = [], hotel } = order;
  const prices = guests.flatMap(guest => chosenNightsOf(guest, choice)).map(({ roomFee }) => roomFee);
  // Whether the gateway has filled in the prices of the nights. It has not if all of them are 0. A single
  // night may be free.
  const isKnown = prices.every(price => price != null) && prices.some(Number);
  const rule = hotel?.roomInfo?.rule?.trim();
  return {
    about: [hotel?.name ?? '', ...stayLines(guests, choice, guest => guestNameIn(order, guest))].filter(
      Boolean,
    ),
    costs: [
      ...(isKnown ? [{ name: '原房费', text: yuanText(sumOfYuan(...prices)) }] : []),
      ...(rule ? [{ name: '退订规则', text: rule }] : []),
      { name: '实际退款', text: '以酒店确认为准' },
    ],
  };
}
