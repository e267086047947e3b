import type { HotelOrder, HotelOrderDay, HotelOrderGuest, HotelRefundRequest } from '../../order-records';

/** The nights to give back, by their ids: the order itself stays as it was loaded. */
export type RefundChoice = ReadonlySet<string>;

/** Neither given back nor on the way. */
export const isEnabled = ({ status }: HotelOrderDay): boolean =>
  status !== 'Returned' && status !== 'ReturnApply';

export const enabledNightsOf = ({ dayInfos = [] }: HotelOrderGuest): HotelOrderDay[] =>
  dayInfos.filter(isEnabled);

export const isRoomChosen = (
  { dayInfos = [] }: { dayInfos?: readonly Pick<HotelOrderDay, 'id'>[] },
  choice: RefundChoice,
): boolean => dayInfos.some(({ id }) => choice.has(id));

/** A refund begins with all that is left. */
export const wholeChoice = ({ guests = [] }: HotelOrder): RefundChoice =>
  new Set(guests.flatMap(enabledNightsOf).map(({ id }) => id));

/** All nights of the room, or none. */
export function toggleRoom(choice: RefundChoice, guest: HotelOrderGuest): RefundChoice {
  const changed = new Set(choice);
  const isChosen = isRoomChosen(guest, choice);
  for (const { id } of enabledNightsOf(guest)) {
    if (isChosen) changed.delete(id);
    else changed.add(id);
  }
  return changed;
}

/** Only a confirmed night is left out or taken in by itself. */
export function toggleNight(
  choice: RefundChoice,
  { id, status }: Pick<HotelOrderDay, 'id' | 'status'>,
): RefundChoice {
  if (status !== 'TicketSuccess') return choice;
  const changed = new Set(choice);
  if (!changed.delete(id)) changed.add(id);
  return changed;
}

/** Every night of every room: one that was given back before makes each further refund a part. */
export const isWhoteReturn = ({ guests = [] }: HotelOrder, choice: RefundChoice): boolean =>
  choice.size > 0 && guests.every(({ dayInfos = [] }) => dayInfos.every(({ id }) => choice.has(id)));

export const getPartRefundDays = (
  guests: readonly HotelOrderGuest[],
  choice: RefundChoice,
): NonNullable<HotelRefundRequest['returnRooms']> =>
  guests
    .filter(guest => isRoomChosen(guest, choice))
    .map(({ subOrderId = '', dayInfos = [] }) => ({
      subOrderId,
      dayIds: dayInfos.map(({ id }) => id).filter(id => choice.has(id)),
    }));

export const prepareRefundRequest = (order: HotelOrder, choice: RefundChoice): HotelRefundRequest =>
  isWhoteReturn(order, choice)
    ? { mode: 'WholeReturn', orderId: order.id }
    : {
        mode: 'PartReturn',
        orderId: order.id,
        returnRooms: getPartRefundDays(order.guests ?? [], choice),
      };

/** Whether the order, loaded anew, still has all that was chosen. */
export function isStillOpen(order: HotelOrder, choice: RefundChoice): boolean {
  const open = wholeChoice(order);
  return [...choice].every(id => open.has(id));
}
