/*
 * Checks the rules for seat requests on small made-up trips: who is included in a request, what is
 * sent and shown for a group, when one choice may cover the group or both flights, and which
 * reason a closed trip gives. The helpers build tickets and trips that are fully open, and the
 * cases override just the fields that matter.
 */
import type { NetCheckInTripStatus, TicketNetCheckInStatus } from '../../shared/order-records';
import { checkCombineTrip, canSelectType, groupOf, validatedMessage, seatRequest } from './seat-wishes';

/**
 * The ticket id joins name and way, so a1 is passenger a on the outbound flight and a2 the same
 * passenger on the return flight. `more` comes last and overrides the defaults.
 */
const ticket = (
  passengerName: string,
  way: string,
  more: Partial<TicketNetCheckInStatus> = {},
): TicketNetCheckInStatus => ({
  passengerId: passengerName,
  passengerName,
  ticketId: passengerName + way,
  netCheckInStatus: 'NotApply',
  canApplyNetCheckIn: true,
  ...more,
});
const trip = (
  tickets: TicketNetCheckInStatus[],
  closed: Partial<NetCheckInTripStatus> = {},
): NetCheckInTripStatus => ({
  airlineOk: true,
  orderOk: true,
  timeOk: true,
  departureTimeOk: true,
  passengerOk: true,
  ticketNetCheckInStatus: tickets,
  ...closed,
});

const seated = { netCheckInStatus: 'Success', canApplyNetCheckIn: false };
/** Check-in was not requested, and can't be. The gateway has left out the status. */
const unasked = { netCheckInStatus: undefined, canApplyNetCheckIn: false };
const going = trip([ticket('a', '1'), ticket('b', '1')]);
const back = trip([ticket('a', '2'), ticket('b', '2')]);
/**
 * Its tickets are open, but the trip as a whole is closed by `timeOk`.
 */
const later = trip([ticket('a', '2'), ticket('b', '2')], { timeOk: false });

// Each row gives the two trips, the choice, the expected names and the expected ticket ids. In the
// row with the names 'ba', a1 has no wishes and drops out, so the request holds b1, a2, b2 and b
// is named first. With `isForBoth` the empty wishes of a1 also remove a2.
it.each([
  [
    'all passengers on both flights if one wish applies to all',
    going,
    back,
    { common: ['靠窗'], byTicket: {}, isForBoth: true },
    'ab',
    'a1 b1 a2 b2',
  ],
  [
    'no passenger if the common wish is empty',
    going,
    null,
    { common: [], byTicket: {}, isForBoth: false },
    '',
    '',
  ],
  [
    'all passengers except the one without wishes',
    going,
    null,
    { byTicket: { a1: [] }, isForBoth: false },
    'b',
    'b1',
  ],
  [
    'all passengers except the one without wishes, on both flights',
    going,
    back,
    { byTicket: { a1: [] }, isForBoth: true },
    'b',
    'b1 b2',
  ],
  [
    'a passenger without wishes for the outbound flight on the return flight only',
    going,
    back,
    { byTicket: { a1: [] }, isForBoth: false },
    'ba',
    'b1 a2 b2',
  ],
  [
    'the outbound flight only while seats for the return flight are not open',
    going,
    later,
    { byTicket: {}, isForBoth: false },
    'ab',
    'a1 b1',
  ],
  [
    'the passengers who have no seat yet',
    trip([ticket('a', '1'), ticket('b', '1', seated)]),
    null,
    { byTicket: {}, isForBoth: false },
    'a',
    'a1',
  ],
])('requests seats for %s', (_case, out, home, choice, names, tickets) => {
  const sent = seatRequest(out, home, choice);
  expect([sent.names.join(''), sent.ticketRequirements.map(one => one.ticketId).join(' ')]).toEqual([
    names,
    tickets,
  ]);
});

it('puts the preference to sit together first, and leaves it out of the shown ones', () => {
  const { ticketRequirements } = seatRequest(going, null, {
    common: ['靠窗', '靠过道'],
    byTicket: {},
    isForBoth: false,
  });
  const { requirements } = ticketRequirements[0];
  expect(requirements).toEqual(['坐在一起', '靠窗', '靠过道']);
  const applied = { netCheckInStatus: 'Applied', seatRequirements: requirements.join(',') };
  const group = trip([ticket('a', '1', applied), ticket('b', '1', applied)]);
  // The wish to sit together is sent but not shown. A group needs both tickets to be applied for:
  // in the next check b is still at NotApply.
  expect(groupOf(group)).toEqual({ names: 'a、b', wishes: '靠窗,靠过道' });
  expect(groupOf(trip([ticket('a', '1', applied), ticket('b', '1')]))).toBeUndefined();
});

// The last two rows differ in the status of a on the return flight, not in `canApplyNetCheckIn`:
// Success rules out sitting together, a missing status doesn't.
it.each([
  ['two open flights', true, true, going, back],
  ['one passenger on an outbound flight', false, false, trip([ticket('a', '1')]), null],
  ['one passenger on a return flight', false, false, null, trip([ticket('a', '2')])],
  ['a return flight that is not open yet', true, false, going, later],
  [
    'a passenger who has a seat on the return flight',
    false,
    false,
    going,
    trip([ticket('a', '2', seated), ticket('b', '2')]),
  ],
  [
    'a passenger who can get no seat on the return flight',
    true,
    false,
    going,
    trip([ticket('a', '2', unasked), ticket('b', '2')]),
  ],
])(
  '%s: the group may sit together: %s, one choice fits both flights: %s',
  (_name, together, alike, out, home) => {
    expect([canSelectType(out, home), checkCombineTrip(out, home)]).toEqual([together, alike]);
  },
);

// The first two rows close two checks at once to fix the order: airline before order status, order
// status before time.
it.each([
  [{ airlineOk: false, orderOk: false }, '该航线暂不支持'],
  [{ orderOk: false, timeOk: false }, '订单状态暂不支持'],
  [{ timeOk: false }, '该时段无法'],
  [{ passengerOk: false }, '没有可值机的乘客'],
])('a trip closed by %j shows the first reason', (closed, text) => {
  expect(validatedMessage(trip([], closed))).toContain(text);
});
