import { computed, inject, signal } from '@angular/core';
import { ToastService } from '@app/core/feedback/toast.service';

/**
 * The guests selected on a picker page, one for each room, in the order of selection. Must be created in an
 * injection context.
 */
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

  /** Selects or deselects the guest. Returns whether the guest is selected now. */
  readonly toggle = (guest: Guest): boolean => {
    if (this.ids().includes(this.idOf(guest))) {
      this.remove(guest);
      return false;
    }
    if (this.missing() <= 0) {
      void this.toast.showToast('不可选择更多入住人');
      return false;
    }
    this.picked.update(guests => [...guests, guest]);
    return true;
  };

  /** Deselects the guest. Two quick taps on a name must not select it again. */
  remove(guest: Guest): void {
    this.picked.update(guests => guests.filter(other => this.idOf(other) !== this.idOf(guest)));
  }

  /** Updates the data of an edited guest. */
  replace(edited: Guest): void {
    const id = this.idOf(edited);
    this.picked.update(guests => guests.map(guest => (this.idOf(guest) === id ? edited : guest)));
  }

  /** Returns whether every room has a guest. If not, a toast shows how many are missing. */
  checkComplete(): boolean {
    if (this.missing()) void this.toast.showToast(`还需要选择${this.missing()}入住人`);
    return !this.missing();
  }
}
