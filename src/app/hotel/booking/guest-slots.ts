import { replaced } from '@app/shared/format/replaced';

/** A slot for each room, empty or with its guest. */
export type GuestSlots<Guest> = readonly (Guest | undefined)[];
type Person = { readonly id?: string };

/** Changes the number of slots. Removes empty slots first, then the last ones with their guests. */
export function resized<Guest>(slots: GuestSlots<Guest>, count: number): GuestSlots<Guest> {
  const kept = [...slots];
  while (kept.length > count) kept.splice(kept.lastIndexOf(undefined), 1);
  return Array.from({ length: count }, (_, place) => kept[place]);
}

export const guestsOf = <Guest>(slots: GuestSlots<Guest>): Guest[] =>
  slots.flatMap(guest => (guest ? [guest] : []));

/**
 * Replaces all guests with those that the user selected on a picker page. Guests who already had a room keep
 * their edited data.
 */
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

/**
 * Puts the guests into empty slots. Uses only the slots whose indexes are in `places`, in this order. Guests
 * for whom no slot is left are dropped.
 */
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

/** Puts the guest into the slot `wanted` if it is empty, else into the first empty slot. */
export const withOne = <Guest extends Person>(
  slots: GuestSlots<Guest>,
  guest: Guest,
  wanted = 0,
): GuestSlots<Guest> => withSome(slots, [guest], [wanted, ...slots.keys()]);

/**
 * Updates the data of a guest whom the user has edited. The user can also edit people who have no room in
 * this booking. Nothing changes then.
 */
export const withEdited = <Guest extends Person>(
  slots: GuestSlots<Guest>,
  edited: Guest,
): GuestSlots<Guest> => slots.map(guest => (guest && edited.id && guest.id === edited.id ? edited : guest));
