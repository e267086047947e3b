import { nameAmong } from '@app/shared/format/names/namesakes';
import type { HotelOrder, HotelOrderDay, HotelOrderGuest, HotelRefundRequest } from '../../order-records';

const namedOf = ({ guestName, docNo }: HotelOrderGuest) => ({ passengerName: guestName, docNo });

/**
 * The guest's name, with the document number if another guest has the same name. The department is left out,
 * because the page shows it beside the name.
 */
export const guestNameIn = ({ guests = [] }: Pick<HotelOrder, 'guests'>, guest: HotelOrderGuest): string =>
  nameAmong(namedOf(guest), guests.map(namedOf));

/** The nights that the user wants to refund, as keys made by `nightKey`. */
export type RefundChoice = ReadonlySet<string>;

interface Room {
  readonly subOrderId?: string;
  readonly dayInfos?: readonly Pick<HotelOrderDay, 'id'>[];
}

/** Night ids are unique only within a room, so the key contains the room. */
export const nightKey = ({ subOrderId = '' }: Room, { id }: Pick<HotelOrderDay, 'id'>): string =>
  `${subOrderId}.${id}`;

export const chosenNightsOf = <Night extends Pick<HotelOrderDay, 'id'>>(
  room: { readonly subOrderId?: string; readonly dayInfos?: readonly Night[] },
  choice: RefundChoice,
): Night[] => (room.dayInfos ?? []).filter(night => choice.has(nightKey(room, night)));

/** True if the night can be refunded: it is neither refunded nor waiting for a refund. */
export const isEnabled = ({ status }: HotelOrderDay): boolean =>
  status !== 'Returned' && status !== 'ReturnApply';

export const enabledNightsOf = ({ dayInfos = [] }: HotelOrderGuest): HotelOrderDay[] =>
  dayInfos.filter(isEnabled);

export const isRoomChosen = (room: Room, choice: RefundChoice): boolean =>
  chosenNightsOf(room, choice).length > 0;

/** All nights that can still be refunded. They are selected when the refund page opens. */
export const refundableNightsOf = ({ guests = [] }: HotelOrder): RefundChoice =>
  new Set(guests.flatMap(guest => enabledNightsOf(guest).map(night => nightKey(guest, night))));

/** Selects all nights of the room, or none. */
export function toggleRoom(choice: RefundChoice, guest: HotelOrderGuest): RefundChoice {
  const changed = new Set(choice);
  const isChosen = isRoomChosen(guest, choice);
  for (const night of enabledNightsOf(guest)) {
    if (isChosen) changed.delete(nightKey(guest, night));
    else changed.add(nightKey(guest, night));
  }
  return changed;
}

/**
 * Selects or deselects one night. Does nothing if the hotel has not confirmed the night: such a night can
 * only be refunded together with its whole room.
 */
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

/**
 * True if every night of every room is chosen. Never true after a partial refund, because refunded nights
 * can't be chosen again.
 */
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

/** Whether all chosen nights can still be refunded, according to the reloaded order. */
export function areAllRefundable(order: HotelOrder, choice: RefundChoice): boolean {
  const refundable = refundableNightsOf(order);
  return [...choice].every(night => refundable.has(night));
}
