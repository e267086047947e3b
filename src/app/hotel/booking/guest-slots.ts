import { replaced } from '@app/shared/format/replaced';

/**
 * Who sleeps where: one place after the other, room by room, each empty or with its guest. Nobody has two places, and
 * whoever is picked again keeps what was changed about them.
 */
export type GuestSlots<Guest> = readonly (Guest | undefined)[];
type Person = { readonly id?: string };

/** Empty places are taken away first; after them the last ones go with their guests. */
export function resized<Guest>(slots: GuestSlots<Guest>, count: number): GuestSlots<Guest> {
  const kept = [...slots];
  while (kept.length > count) kept.splice(kept.lastIndexOf(undefined), 1);
  return Array.from({ length: count }, (_, place) => kept[place]);
}

export const guestsOf = <Guest>(slots: GuestSlots<Guest>): Guest[] =>
  slots.flatMap(guest => (guest ? [guest] : []));

/** The list of a picker, which has asked for as many people as there are places. */
export function withAll<Guest extends Person>(
  slots: GuestSlots<Guest>,
  picked: readonly Guest[],
): GuestSlots<Guest> {
  const known = new Map(guestsOf(slots).map(guest => [guest.id, guest]));
  const unique = [...new Map(picked.map(guest => [guest.id, guest])).values()];
  return resized(
    unique.map(guest => known.get(guest.id) ?? guest),
    slots.length,
  );
}

/** Guests take the empty ones of `places` in turn; whoever finds none stays out. */
export const withSome = <Guest extends Person>(
  slots: GuestSlots<Guest>,
  guests: readonly Guest[],
  places: readonly number[],
): GuestSlots<Guest> =>
  guests.reduce((taken, guest) => {
    const place = places.find(empty => empty < taken.length && !taken[empty]);
    const isKnown = taken.some(other => other?.id === guest.id);
    return place === undefined || isKnown ? taken : replaced(taken, place, guest);
  }, slots);

/** Takes the wanted place when that is empty, else the first one that is. */
export const withOne = <Guest extends Person>(
  slots: GuestSlots<Guest>,
  guest: Guest,
  wanted = 0,
): GuestSlots<Guest> => withSome(slots, [guest], [wanted, ...slots.keys()]);

/** Puts changed data in the place of the same person; others change nothing. */
export const withEdited = <Guest extends Person>(
  slots: GuestSlots<Guest>,
  edited: Guest,
): GuestSlots<Guest> => slots.map(guest => (guest && edited.id && guest.id === edited.id ? edited : guest));
