/**
 * Who sleeps where: one place after the other, room by room, each empty or with its guest. Nobody has two places, and
 * whoever is picked again keeps what was changed about them.
 */
export type GuestSlots<Guest> = readonly (Guest | undefined)[];
type Person = { readonly id?: string };

/** Places that are taken away take their guests along. */
export const resized = <Guest>(slots: GuestSlots<Guest>, count: number): GuestSlots<Guest> =>
  Array.from({ length: count }, (_, place) => slots[place]);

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

/** Takes the wanted place when that is empty, else the first one that is; without any the guest stays out. */
export function withOne<Guest extends Person>(
  slots: GuestSlots<Guest>,
  guest: Guest,
  wanted?: number,
): GuestSlots<Guest> {
  if (slots.some(other => other?.id === guest.id)) return slots;
  const isFree = wanted !== undefined && wanted < slots.length && !slots[wanted];
  const place = isFree ? wanted : slots.findIndex(other => !other);
  return place < 0 ? slots : slots.with(place, guest);
}

/** Puts changed data in the place of the same person; others change nothing. */
export const withEdited = <Guest extends Person>(
  slots: GuestSlots<Guest>,
  edited: Guest,
): GuestSlots<Guest> => slots.map(guest => (guest && edited.id && guest.id === edited.id ? edited : guest));
