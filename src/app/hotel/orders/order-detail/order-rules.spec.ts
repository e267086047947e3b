/*
 * Checks the rules that derive actions, price notes, room states and waiting texts from an order.
 * The helpers build records with just the fields that a case needs and cast them to the full
 * types, so any other field that a rule reads is undefined. Most cases sit in tables whose last
 * columns hold the expected result.
 */
import type { HotelOrder, HotelOrderGuest } from '../../order-records';
import { allowedActionsOf, awaitedOf, overrunLinesOf, roomStateOf } from './order-rules';

/**
 * Without undefined in the type, each call of room must pass an operation; an empty object means a
 * room that allows nothing.
 */
type Operation = NonNullable<HotelOrderGuest['hotelOrderOperation']>;
/**
 * Called without nights, it gives an empty dayInfos list, not a missing one. The nights have a
 * status but no dates.
 */
const room = (operation: Operation, ...nights: string[]) =>
  ({
    guestName: '周予安',
    hotelOrderOperation: operation,
    dayInfos: nights.map(status => ({ status })),
  }) as HotelOrderGuest;
/**
 * The change is spread last, so it overrides the defaults. These describe a confirmed order with a
 * known hotel and a recent creation time, so isNormalOrder is true unless a case alters one of
 * them.
 */
const order = (change: Partial<HotelOrder>) =>
  ({
    status: 'TicketSuccess',
    createTime: '2026-12-01 08:00:00',
    days: 4,
    hotel: { hotelCode: 'h1' },
    ...change,
  }) as HotelOrder;

/**
 * This flag alone is not enough for a refund: in an order with the status TicketSuccess, the same
 * room also needs a night with that status.
 */
const back = { canBeReturned: true };
const cancel = { canBeCanceled: true };
const pay = { canBePaid: true };
/**
 * Both other actions stay allowed here, so the cases that use it show that only the new booking is
 * lost.
 */
const unpaid = { guests: [room({ ...pay, ...cancel })] };

// The expected names follow the order of the properties in the object that allowedActionsOf
// returns, because Object.entries keeps it. Moving a property there breaks these texts.
it.each([
  ['payment if one room can be paid', { guests: [room(pay), room({})] }, 'isNormalOrder canBePaid'],
  ['no cancellation if one room cannot be cancelled', { guests: [room(cancel), room({})] }, 'isNormalOrder'],
  [
    'cancellation if all rooms can be cancelled',
    { guests: [room(cancel), room(cancel)] },
    'canBeCanceled isNormalOrder',
  ],
  ['no payment, cancellation or refund if it has no rooms', { guests: [] }, 'isNormalOrder'],
  [
    'refund if a night is booked',
    { guests: [room(back, 'Returned', 'TicketSuccess')] },
    'canBeRefund isNormalOrder',
  ],
  ['no refund if no night is booked', { guests: [room(back, 'WaitConfirm')] }, 'isNormalOrder'],
  [
    'no refund if only a room that cannot be refunded has a booked night',
    { guests: [room(back, 'Returned'), room({}, 'TicketSuccess')] },
    'isNormalOrder',
  ],
  [
    'refund of more nights after a partial refund',
    { status: 'PartialReturned', guests: [room(back, 'WaitConfirm')] },
    'canBeRefund isNormalOrder',
  ],
  [
    'refund of more nights while another refund request is pending',
    { status: 'ReturnApply', guests: [room(back)] },
    'canBeRefund isNormalOrder',
  ],
  [
    'no refund after its cancellation',
    { status: 'Cancelled', guests: [room(back, 'TicketSuccess')] },
    'isNormalOrder',
  ],
  ['no new booking if the agency placed it', { ...unpaid, orderSource: 'Manual' }, 'canBeCanceled canBePaid'],
  [
    'no new booking if the hotel search does not know the hotel',
    { ...unpaid, hotel: { hotelCode: '' } as HotelOrder['hotel'] },
    'canBeCanceled canBePaid',
  ],
  [
    'no new booking if it was placed before 9 December 2021',
    { ...unpaid, createTime: '2021-12-08 23:59:59' },
    'canBeCanceled canBePaid',
  ],
  [
    'those of a normal order if it was placed on 9 December 2021',
    { createTime: '2021-12-09 08:00:00' },
    'isNormalOrder',
  ],
] as const)('the allowed actions of a hotel order: %s', (_name, change, allowed) => {
  const flags = allowedActionsOf(order(change as Partial<HotelOrder>));
  // Keeps the names of the flags that are true.
  const names = Object.entries(flags).filter(([, isAllowed]) => isAllowed);
  expect(names.map(([name]) => name).join(' ')).toBe(allowed);
});

// The default order has 4 days, so an excess of 600 for the stay becomes 600 / 4 = 150 per night.
// The first guest has the same amounts but wasOver is false, so only one line is expected.
it('shows how much a room is above the standard per night', () => {
  const overrun = {
    wasOver: true,
    employeeRankName: '普通员工',
    cityLevelName: '省会',
    dayMaxPrice: '450',
    totalOverPrice: '600',
  };
  const guests = [
    { ...room({}), overrun: { ...overrun, wasOver: false } },
    { ...room({}), overrun },
  ];
  expect(overrunLinesOf(order({ guests })).map(line => line.invalidMsg)).toEqual([
    '普通员工，省会：酒店差旅标准450元/间夜，该员工超出标准150元/间夜',
  ]);
});

// The columns are the nights, the order's status, then the three fields of the room state. In "-
// ReturnApply - -" the second night drops out: 30 to 31 December stands alone, while the nights
// from 1 and 2 January join into 1月1日-1月3日. In the Cancelled row no refund text is expected, so
// the night still counts as active and only the order's status makes hasActiveNight false. The
// last row has no nights, which leaves the status to decide.
it.each([
  ['- - -', 'TicketSuccess', '', '', true],
  ['Returned Returned', 'Returned', '已退订', '', false],
  ['Returned ReturnApply', 'ReturnApply', '退订中', '', false],
  ['- - Returned', 'PartialReturned', '已退订', '12月30日-1月1日', true],
  ['- ReturnApply - -', 'ReturnApply', '退订中', '12月30日-12月31日、1月1日-1月3日', true],
  ['Cancelled', 'Cancelled', '', '', false],
  ['', 'TicketSuccess', '', '', true],
])(
  'a room with the nights "%s" in an order of state "%s"',
  (nights, status, refundText, remainingDates, hasActiveNight) => {
    // Month 11 is December, and Date.UTC carries extra days over: night 2 is 32 December, which
    // becomes 2027-01-01. Working in UTC throughout keeps the local time zone from shifting the
    // day.
    const dayOf = (night: number) => new Date(Date.UTC(2026, 11, 30 + night)).toISOString().slice(0, 10);
    const dayInfos = nights
      .split(' ')
      .filter(Boolean)
      .map((state, night) => ({
        status: state === '-' ? 'TicketSuccess' : state,
        // The gateway adds a time to the dates of some orders. The texts must not contain it.
        begin: `${dayOf(night)} 00:00:00`,
        end: dayOf(night + 1),
      }));
    const guest = { guestName: '周予安', dayInfos } as HotelOrderGuest;
    expect(roomStateOf(guest, status)).toEqual({ refundText, remainingDates, hasActiveNight });
  },
);

const authorization = { overrun: { authorizeStatus: 'WaitAuthorize' } };
const approval = { approvalInfo: { approvalNo: 'SP1', approvalStatus: 'WaitApproval' } };

// The first row has both an open authorisation and an open approval, and the authorisation wins. A
// paid order can still wait for an authorisation but no longer for a travel approval. An order
// that can be paid waits for neither.
it.each([
  ['an unpaid order', 'Submitted', { ...authorization, ...approval }, '待授权'],
  ['an unpaid order', 'Submitted', approval, '出差申请待审批'],
  ['a paid order', 'WaitConfirm', authorization, '待授权'],
  ['a paid order', 'WaitConfirm', approval, ''],
  ['an order that can be paid', 'Submitted', { ...authorization, hotelOrderOperation: pay }, ''],
  ['an order that can be paid', 'Submitted', { ...approval, hotelOrderOperation: pay }, ''],
])('%s with the status %s and the guest %o waits for "%s"', (_name, status, guest, text) => {
  // The first room has nothing pending, so the rule has to look beyond it. Likewise, one payable
  // room is enough to make the order payable.
  const guests = [room({}), { ...room({}), ...guest }];
  // The payment status is UnPaid in each case, so only the order's status separates the paid
  // orders from the unpaid ones.
  expect(awaitedOf({ status, paymentStatus: 'UnPaid', guests } as HotelOrder)).toBe(text);
});
