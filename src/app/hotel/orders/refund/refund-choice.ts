import { nameAmong } from '@app/shared/format/names/namesakes';
import type { HotelOrder, HotelOrderDay, HotelOrderGuest, HotelRefundRequest } from '../../order-records';

const namedOf = ({ guestName, docNo }: HotelOrderGuest) => ({ passengerName: guestName, docNo });

/** The department stands beside it anyway. */
export const guestNameIn = ({ guests = [] }: Pick<HotelOrder, 'guests'>, guest: HotelOrderGuest): string =>
  nameAmong(namedOf(guest), guests.map(namedOf));

/** The nights to give back, by their keys: the order itself stays as it was loaded. */
export type RefundChoice = ReadonlySet<string>;

interface Room {
  readonly subOrderId?: string;
  readonly dayInfos?: readonly Pick<HotelOrderDay, 'id'>[];
}

/** The id of a night names it within its room: the next room may have one of the same id. */
export const nightKey = ({ subOrderId = '' }: Room, { id }: Pick<HotelOrderDay, 'id'>): string =>
  `${subOrderId}.${id}`;

export const chosenNightsOf = <Night extends Pick<HotelOrderDay, 'id'>>(
  room: { readonly subOrderId?: string; readonly dayInfos?: readonly Night[] },
  choice: RefundChoice,
): Night[] => (room.dayInfos ?? []).filter(night => choice.has(nightKey(room, night)));

/** Neither given back nor on the way. */
export const isEnabled = ({ status }: HotelOrderDay): boolean =>
  status !== 'Returned' && status !== 'ReturnApply';

export const enabledNightsOf = ({ dayInfos = [] }: HotelOrderGuest): HotelOrderDay[] =>
  dayInfos.filter(isEnabled);

export const isRoomChosen = (room: Room, choice: RefundChoice): boolean =>
  chosenNightsOf(room, choice).length > 0;

/** A refund begins with all that is left. */
export const wholeChoice = ({ guests = [] }: HotelOrder): RefundChoice =>
  new Set(guests.flatMap(guest => enabledNightsOf(guest).map(night => nightKey(guest, night))));

/** All nights of the room, or none. */
export function toggleRoom(choice: RefundChoice, guest: HotelOrderGuest): RefundChoice {
  const changed = new Set(choice);
  const isChosen = isRoomChosen(guest, choice);
  for (const night of enabledNightsOf(guest)) {
    if (isChosen) changed.delete(nightKey(guest, night));
    else changed.add(nightKey(guest, night));
  }
  return changed;
}

/** Only a confirmed night is left out or taken in by itself. */
export function toggleNight(
  choice: RefundChoice,
  room: Room,
  night: Pick<HotelOrderDay, 'id' | 'status'>,
): RefundChoice {
  if (night.status !== 'TicketSuccess') return choice;
  const [changed, key] = [new Set(choice), nightKey(room, night)];
  if (!changed.delete(key)) changed.add(key);
  return changed;
}

/** Every night of every room: one that was given back before makes each further refund a part. */
export const isWhoteReturn = ({ guests = [] }: HotelOrder, choice: RefundChoice): boolean =>
  choice.size > 0 &&
  guests.every(guest => chosenNightsOf(guest, choice).length === (guest.dayInfos?.length ?? 0));

export const getPartRefundDays = (
  guests: readonly HotelOrderGuest[],
  choice: RefundChoice,
): NonNullable<HotelRefundRequest['returnRooms']> =>
  guests
    .filter(guest => isRoomChosen(guest, choice))
    .map(guest => ({
      subOrderId: guest.subOrderId ?? '',
      dayIds: chosenNightsOf(guest, choice).map(({ id }) => id),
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
  return [...choice].every(night => open.has(night));
}
