/*
 * Checks how a choice of nights turns into a refund request, how toggling changes it and when it
 * becomes outdated. One helper builds an order from short status texts, and the other flattens the
 * request into one line, so that the tests can compare plain strings.
 */
import type { HotelOrder } from '../../order-records';
import {
  areAllRefundable,
  prepareRefundRequest,
  toggleNight,
  toggleRoom,
  refundableNightsOf,
} from './refund-choice';

/**
 * Creates an order from the states of its nights, one text for each room: "- Returned" is a room with one
 * confirmed and one refunded night.
 */
function order(...rooms: string[]): HotelOrder {
  // As night 1 exists in each room, a choice that held only night ids would mix up the rooms, and
  // the toggle test would fail.
  const guests = rooms.map((room, index) => ({
    guestName: room,
    subOrderId: `room${index + 1}`,
    dayInfos: room
      .split(' ')
      .filter(Boolean)
      .map((status, night) => ({
        // Night ids repeat in each room.
        id: `${night + 1}`,
        status: status === '-' ? 'TicketSuccess' : status,
        begin: '',
        end: '',
        roomFee: 1,
      })),
  }));
  return { id: '7', guests } as unknown as HotelOrder;
}
function requestOf(stay: HotelOrder, choice = refundableNightsOf(stay)): string {
  const { mode, returnRooms } = prepareRefundRequest(stay, choice);
  // Gives the mode alone if no rooms are listed, as for WholeReturn.
  return [mode, ...(returnRooms ?? []).map(room => `${room.subOrderId}: ${room.dayIds.join()}`)].join(' ');
}

// One night that is already refunded makes the request a PartReturn, even if all the others are
// chosen. In the third case the first room has nothing left to refund and is omitted, while the
// WaitConfirm night is included.
it.each([
  [['- -', '-'], 'WholeReturn'],
  [['- Returned', '-'], 'PartReturn room1: 1 room2: 1'],
  [['Returned ReturnApply', '- WaitConfirm'], 'PartReturn room2: 1,2'],
  [['Returned', 'ReturnApply'], 'PartReturn'],
])('refunding the nights %o sends the request %s', (rooms, expected) => {
  expect(requestOf(order(...rooms))).toBe(expected);
});

it('nights and rooms can be removed from a refund and added again', () => {
  const stay = order('- -', '- Returned -');
  const [, second] = stay.guests!;
  // Skips the refunded night, so these are the nights 1 and 3 of the second room.
  const [first, , last] = second.dayInfos!;
  let choice = toggleNight(refundableNightsOf(stay), second, first);
  expect(requestOf(stay, choice)).toBe('PartReturn room1: 1,2 room2: 3');
  choice = toggleNight(choice, second, last);
  expect(requestOf(stay, choice)).toBe('PartReturn room1: 1,2');
  // The room has no chosen night at this point, so toggling adds 1 and 3 but not the refunded
  // night 2. Toggling it again removes both.
  choice = toggleRoom(choice, second);
  expect(requestOf(stay, choice)).toBe('PartReturn room1: 1,2 room2: 1,3');
  expect(requestOf(stay, toggleRoom(choice, second))).toBe('PartReturn room1: 1,2');
});

it('an unconfirmed night is refunded only with its whole room', () => {
  const stay = order('WaitConfirm -');
  const whole = refundableNightsOf(stay);
  // Compares by identity: the very same set has to come back, not an equal copy.
  expect(toggleNight(whole, stay.guests![0], stay.guests![0].dayInfos![0])).toBe(whole);
});

it('a refund is no longer possible once one of its nights has been refunded', () => {
  // The choice comes from one order object and is tested against others, so it has to identify
  // nights by their ids and not by reference.
  const choice = refundableNightsOf(order('- -'));
  expect(areAllRefundable(order('- -'), choice)).toBe(true);
  // The first night could still be refunded, but one lost night rules out the whole choice.
  expect(areAllRefundable(order('- ReturnApply'), choice)).toBe(false);
});
