import { computed, inject, signal } from '@angular/core';
import { ToastService } from '@app/core/feedback/toast.service';

/** One guest for each room, in the order in which they were picked. Needs `inject`. */
export class RoomChoice<Guest> {
  private readonly toast = inject(ToastService);
  private readonly picked = signal<readonly Guest[]>([]);

  readonly guests = this.picked.asReadonly();
  readonly ids = computed(() => this.picked().map(this.idOf));
  /** The number of rooms that still need a guest. */
  readonly missing = computed(() => this.roomCount - this.picked().length);

  constructor(
    private readonly roomCount: number,
    atFirst: readonly Guest[],
    readonly idOf: (guest: Guest) => string,
  ) {
    this.picked.set(atFirst);
  }

  /** Returns whether the guest has a room now. */
  readonly toggle = (guest: Guest): boolean => {
    const id = this.idOf(guest);
    if (this.ids().includes(id)) {
      this.picked.update(guests => guests.filter(other => this.idOf(other) !== id));
      return false;
    }
    if (this.missing() <= 0) {
      void this.toast.showToast('不可选择更多入住人');
      return false;
    }
    this.picked.update(guests => [...guests, guest]);
    return true;
  };

  /** Replaces the data of the same guest. */
  replace(edited: Guest): void {
    const id = this.idOf(edited);
    this.picked.update(guests => guests.map(guest => (this.idOf(guest) === id ? edited : guest)));
  }

  /** Shows how many guests are missing, if any. */
  checkComplete(): boolean {
    if (this.missing()) void this.toast.showToast(`还需要选择${this.missing()}入住人`);
    return !this.missing();
  }
}
