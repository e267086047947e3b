import { type Signal, computed, linkedSignal } from '@angular/core';
import { injectAskToRemove } from '@app/hotel/booking/guest-list/ask-to-remove';
import { type GuestSlots, guestsOf, resized, withEdited, withSome } from '@app/hotel/booking/guest-slots';
import type { PersonName } from '@app/people/records';
import { replaced } from '@app/shared/format/replaced';
import type { IntHotelRoomData } from '../../records';

/**
 * The guests of a booking, with a slot for each adult. The slots of all rooms are numbered from 0: with two
 * adults in each room, the second room has the slots 2 and 3. Must be created in an injection context.
 */
export class GuestRooms<Guest extends PersonName & { readonly id?: string }> {
  private readonly askToRemove = injectAskToRemove();
  private readonly slots = linkedSignal<number, GuestSlots<Guest>>({
    source: () => this.roomData().roomCount * this.roomData().adultCount,
    computation: (count, before) => resized(before?.value ?? [], count),
  });

  readonly rooms = computed<readonly GuestSlots<Guest>[]>(() =>
    Array.from({ length: this.roomData().roomCount }, (_, room) => {
      const { adultCount } = this.roomData();
      return this.slots().slice(room * adultCount, (room + 1) * adultCount);
    }),
  );
  readonly guests = computed(() => guestsOf(this.slots()));

  constructor(private readonly roomData: Signal<IntHotelRoomData>) {}

  at(place: number): Guest | undefined {
    return this.slots()[place];
  }

  /**
   * Puts a guest into the slot `place`. A guest who already has another slot stays there, with the new data.
   */
  put(place: number, guest: Guest): void {
    this.slots.update(slots => withSome(withEdited(slots, guest), [guest], [place]));
  }

  replace(edited: Guest): void {
    this.slots.update(slots => withEdited(slots, edited));
  }

  /**
   * Called when the user has ticked travellers in the traveller list. Puts them into the empty slots of a
   * room. `place` is the slot that the user tapped to open the list.
   *
   * A traveller whom the user creates in that list gets the slot `place` at once, without being ticked. If
   * the user then ticks so many others that the room is too small for all, the ticked ones come first.
   */
  fillRoomOf(place: number, guests: readonly Guest[]): void {
    const { adultCount } = this.roomData();
    const first = place - (place % adultCount);
    const places = Array.from({ length: adultCount }, (_, index) => first + index);
    this.slots.update(slots => {
      const emptyCount = places.filter(empty => !slots[empty]).length;
      const others = guests.filter(({ id }) => !slots.some(guest => guest?.id === id));
      return withSome(others.length > emptyCount ? replaced(slots, place, undefined) : slots, guests, places);
    });
  }

  remove(place: number): void {
    const guest = this.at(place);
    if (!guest) return;
    this.askToRemove(guest, () =>
      this.slots.update(slots => slots.map(other => (other === guest ? undefined : other))),
    );
  }

  clear(): void {
    this.slots.update(slots => slots.map(() => undefined));
  }
}
