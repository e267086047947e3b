/*
 * Runs the functions of `./fee-lines` on small orders and compares the finished texts and totals
 * with fixed values. `order` builds the input: up to three nights from 30 December at ￥300, the
 * same for each room. Its first night has the status 'Returned', so `refundFeesOf` gets past its
 * first check unless a test changes that status. `textOf` joins title and amount, so one string
 * covers a whole line.
 */
import type { HotelGuestFeeInfo, HotelOrder, HotelReturnFee } from '../../order-records';
import { bookingLinesOf, feeOf, refundFeesOf } from './fee-lines';

const dates = ['2026-12-30', '2026-12-31', '2027-01-01'];

/**
 * `days` can be at most 3, the length of `dates`. The guests share one `dayInfos` array and one
 * `feeInfo` object, so a change to either shows up in every room.
 */
function order(days: number, rooms: number, feeInfo: HotelGuestFeeInfo, isContract = false): HotelOrder {
  const dayInfos = dates
    .slice(0, days)
    .map((begin, index) => ({ id: begin, begin, end: '', roomFee: '300', status: index ? '' : 'Returned' }));
  return {
    days,
    fee: { bookRoomFee: '1800' },
    hotel: { roomInfo: { wasContractPrice: isContract } },
    guests: Array.from({ length: rooms }, () => ({ guestName: '周予安', dayInfos, feeInfo })),
  } as HotelOrder;
}
const textOf = ({ title, amount }: { title: string; amount: string }) => `${title} ${amount}`;

// The fee record belongs to one guest, the text to the whole order: 90 for 3 nights is ￥30 a
// night, times 2 rooms x 3 nights = 6. A fee of 0 gives way to the next kind, and a trustee fee
// hides the service fee beside it. Without a charge type only the sum is shown: 60 + 60 = 120.
it.each([
  [3, 2, { purchaseAgentFee: 90 }, '代购费 ￥30 x 6间夜'],
  [2, 1, { purchaseAgentFee: 0, bookServiceFee: '20' }, '系统使用费 ￥10 x 2间夜'],
  [3, 1, { bookServiceFee: '22.05' }, '系统使用费 ￥7.35 x 3间夜'],
  [2, 1, { bookServiceFee: 0 }, undefined],
  [
    3,
    2,
    {
      bookServiceFee: 20,
      bookTrusteeFee: '90',
      configBookTrusteeChargeType: 'Percentage',
      configBookTrusteeFee: 5,
    },
    '托管费 ￥1800 x 5%',
  ],
  [
    3,
    2,
    { bookTrusteeFee: 60, configBookTrusteeChargeType: 'RoomNights', configBookTrusteeFee: '10' },
    '托管费 ￥10 x 2 x 3',
  ],
  [3, 2, { bookTrusteeFee: 60 }, '托管费 ￥120'],
] as const)('the fee list of %i nights in %i rooms', (days, rooms, feeInfo, expected) => {
  const lines = bookingLinesOf(order(days, rooms, feeInfo)).map(textOf);
  expect(lines[0]).toBe(`12月30日 房费 ￥300 x ${rooms}`);
  // The first `days` lines are the nights, so what remains is the booking fee, or nothing if none
  // was charged.
  expect(lines.slice(days)).toEqual(expected ? [expected] : []);
});

it('groups what one refund has returned for several rooms', () => {
  const fee = (service: number): HotelReturnFee => ({
    createTime: '2026-12-25 10:00:00',
    returnDays: [{ begin: '2026-12-30', roomFee: '-300' }],
    returnedServiceFee: service,
    returnedHandingFee: '5',
  });
  const refunded = order(2, 2, {});
  // Each guest needs a fee record of its own here, with service fees of 10 and 20. The equal
  // `createTime` puts both into one group: 30 / 2 nights = ￥15, and 2 x 300 - 30 - 10 = 560, the
  // same as 2 x 280 from the gateway.
  refunded.guests = refunded.guests!.map((guest, index) => ({
    ...guest,
    feeInfo: { totalReturnFee: '-280', returnFees: [fee(10 * (index + 1))] },
  }));
  const { total, groups } = refundFeesOf(refunded)!;
  expect(total).toBe(560);
  expect(groups.map(group => group.total)).toEqual([560]);
  expect(groups[0].lines.map(textOf)).toEqual([
    '12月30日 房费 -￥300 x 2',
    '系统使用费 ￥15 x2间夜',
    '退订手续费 ￥10',
  ]);
});

it('a refund without nights shows only its fee, and one at an agreed price shows the trustee fee', () => {
  const returnFees: HotelReturnFee[] = [
    { createTime: '1', returnDays: [], returnedHandingFee: 5 },
    {
      createTime: '2',
      returnDays: [{ begin: '2026-12-30', roomFee: -300 }],
      returnedTrusteeFee: 15,
      configReturnTrusteeChargeType: 'Percentage',
      configReturnTrusteeFee: 5,
    },
  ];
  const [first, second] = refundFeesOf(order(1, 1, { returnFees }, true))!.groups;
  expect(first.lines.map(textOf)).toEqual(['退订手续费 ￥5']);
  // `toContain`, because the group also lists the night and a handling fee of 0. The total is 300
  // - 15 = 285.
  expect(second.lines.map(textOf)).toContain('退订托管费 ￥300 x 5%');
  expect(second.total).toBe(285);
});

// The gateway may leave out a fee of 0.
it.each([
  ['Percentage', '退订托管费 ￥300 x 0%'],
  ['RoomNights', '退订托管费 ￥0 x 1'],
] as const)('a refund at an agreed price without a trustee fee of the type %s', (type, expected) => {
  const returnDays = [{ begin: '2026-12-30', roomFee: -300 }];
  // `configReturnTrusteeFee` is left out, so the text has to fall back to 0.
  const returnFees = [{ createTime: '1', returnDays, configReturnTrusteeChargeType: type }];
  const [{ lines }] = refundFeesOf(order(1, 1, { returnFees }, true))!.groups;
  expect(lines.map(textOf)).toContain(expected);
});

it('nights whose refund is still pending have returned nothing', () => {
  const waiting = order(1, 1, { totalReturnFee: -280 });
  // Replaces the only 'Returned' status, so the 280 on the fee record must be ignored.
  waiting.guests![0].dayInfos![0].status = 'ReturnApply';
  expect(refundFeesOf(waiting)).toBeUndefined();
});

it('shows the total of a refund as far as the order has it', () => {
  const returnFees = [{ createTime: '1', returnDays: [{ begin: '2026-12-30', roomFee: -300 }] }];
  const totalOf = (feeInfo: HotelGuestFeeInfo) => refundFeesOf(order(1, 1, feeInfo))?.total;
  // The gateway's 0 counts as unknown, so the 300 worked out from the night is used. Without
  // groups the gateway's amount stands alone, and without either there is no refund to show.
  expect(totalOf({ totalReturnFee: 0, returnFees })).toBe(300);
  expect(totalOf({ totalReturnFee: -280, returnFees: [] })).toBe(280);
  expect(totalOf({ totalReturnFee: 0, returnFees: [] })).toBeUndefined();
});

it.each([
  ['the sum of its fee record', { totalBookFee: '900' }, '900'],
  ['its payment amount if the fee record is empty', { totalBookFee: 0 }, 876],
  ['its payment amount if there is no fee record', undefined, 876],
])('the total of an order shows %s', (_case, fee, expected) => {
  expect(feeOf({ fee, paymentAmount: 876 }, 'totalBookFee')).toBe(expected);
});

it('a refund whose fees exceed the price of the nights returns nothing', () => {
  const returnDays = [{ begin: '2026-12-30', roomFee: -300 }];
  const returnFees = [{ createTime: '1', returnDays, returnedHandingFee: 340 }];
  // 300 - 340 is cut off at 0. This 0 must win over the gateway's 40, which would otherwise appear
  // as money returned.
  const fees = refundFeesOf(order(1, 1, { totalReturnFee: 40, returnFees }));
  expect([fees?.total, fees?.groups[0].total]).toEqual([0, 0]);
});
