/*
 * Checks the text of a refund confirmation as a user would read it. The choice comes from
 * `refundableNightsOf`, as when the refund page opens, so the tests also cover which nights can be
 * refunded.
 */
import type { HotelOrder } from '../../order-records';
import { refundableNightsOf } from './refund-choice';
import { refundTerms } from './refund-terms';

/**
 * Works for days 1 to 8 only, because the dates put a fixed 0 before the digit.
 */
const night = (day: number, status = 'TicketSuccess') => ({
  id: String(day),
  begin: `2027-01-0${day}`,
  end: `2027-01-0${day + 1}`,
  status,
  roomFee: '356.50',
});
/**
 * The second room has a gap, which splits its dates into two stretches. The fourth has no
 * refundable night and must not appear.
 */
const order = {
  hotel: { name: '云栖酒店', roomInfo: { rule: '部分退订每间夜收取30元' } },
  guests: [
    { guestName: '林知远', subOrderId: 'a', dayInfos: [night(4), night(5), night(6)] },
    { guestName: '周予安', subOrderId: 'b', dayInfos: [night(4), night(5, 'Returned'), night(6)] },
    { guestName: '许念', subOrderId: 'c', dayInfos: [night(4), night(5), night(6)] },
    { guestName: '何景行', subOrderId: 'd', dayInfos: [night(4, 'ReturnApply')] },
  ],
} as unknown as HotelOrder;

// Three rooms with 3 + 2 + 3 nights give 8 nights, and 8 × 356.50 = 2852.
it('a refund confirmation lists the rooms with their nights, the price and the terms', () => {
  expect(refundTerms(order, refundableNightsOf(order))).toEqual({
    about: [
      '云栖酒店',
      '退订3间房，共8间夜',
      '林知远，许念 1月4日-1月7日',
      '周予安 1月4日-1月5日、1月6日-1月7日',
    ],
    costs: [
      { name: '原房费', text: '￥2852' },
      { name: '退订规则', text: '部分退订每间夜收取30元' },
      { name: '实际退款', text: '以酒店确认为准' },
    ],
  });
});

it.each([
  ['the price of the other nights if one is free', ['356.50', '356.50', '0'], '￥713'],
  ['no price if that of one night is unknown', ['356.50', undefined], undefined],
  ['no price if all nights cost 0', [0, 0], undefined],
])('the confirmation of a refund has %s', (_case, fees, price) => {
  const dayInfos = fees.map((roomFee, index) => ({ ...night(4 + index), roomFee }));
  const stay = { guests: [{ guestName: '林知远', subOrderId: 'a', dayInfos }] } as unknown as HotelOrder;
  const { costs } = refundTerms(stay, refundableNightsOf(stay));
  expect(costs.find(({ name }) => name === '原房费')?.text).toBe(price);
});
