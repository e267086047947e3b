import { Component, computed, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PeoplePicking } from '@app/booking/people-picking';
import { RouterService } from '@app/core/navigation/router.service';
import type { ShownGuest } from '@app/hotel/booking/guest-list/guest-slot.component';
import type { FrequentTraveller } from '@app/people/records';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { IntHotelRoomData } from '../../records';
import { GuestGridComponent } from './guest-grid.component';
import { GuestRooms } from './guest-rooms';

/** The guests of a private trip. The user chooses them from the saved travellers. */
@Component({
  selector: 'app-frequnce-travellers',
  imports: [GuestGridComponent],
  template: `
    <app-guest-grid canRemove [rooms]="shown()" (choose)="choose($event)" (remove)="guests.remove($event)" />
  `,
})
export class IntHotelFrequentTravellersComponent {
  private readonly travellers = inject(TravellerService);
  private readonly router = inject(RouterService);
  private readonly people = new PeoplePicking();

  readonly roomData = input.required<IntHotelRoomData>();

  protected readonly guests = new GuestRooms<FrequentTraveller>(this.roomData);
  /** The guests of each room; slots without a guest are undefined. The order request uses this list. */
  readonly rooms = this.guests.rooms;
  protected readonly shown = computed(() =>
    this.rooms().map(room => room.map(guest => guest && shownOf(guest))),
  );

  /**
   * The empty guest slot that the user tapped to open the traveller list, and the URL of this booking form.
   */
  private tappedSlot?: { place: number; page: string };

  constructor() {
    this.travellers
      .getUpdateTraveller()
      .pipe(takeUntilDestroyed())
      .subscribe(traveller => this.guests.replace(traveller));
    this.travellers.created$.pipe(takeUntilDestroyed()).subscribe(traveller => {
      // If the user creates a traveller in the traveller list that this form has opened, the new traveller
      // gets the guest slot that the user tapped. Travellers created elsewhere, such as in another tab of the
      // tab bar, are ignored.
      const { place, page } = this.tappedSlot ?? {};
      if (place !== undefined && this.router.getCurrentUrl().startsWith(`${page}/`)) {
        this.guests.put(place, traveller);
      }
    });
  }

  clear(): void {
    this.guests.clear();
  }

  protected choose(place: number): void {
    const guest = this.guests.at(place);
    if (guest) {
      this.tappedSlot = undefined;
      void this.router.push('frequent-travellers/traveller-editor', { queryParams: { id: guest.id } });
      return;
    }
    this.tappedSlot = { place, page: this.router.getCurrentUrl() };
    const heldIds = this.guests.guests().flatMap(({ id }) => id ?? []);
    this.people
      .pickTravellers(heldIds, 'frequent-travellers', { from: 'fill-order' })
      .subscribe(chosen => this.guests.fillRoomOf(place, chosen));
  }
}

function shownOf(traveller: FrequentTraveller): ShownGuest {
  const name = NameUtils.getName(traveller);
  const english = NameUtils.getName(traveller, true);
  return {
    name: english || name,
    nameProblem: english ? undefined : '请完善英文名',
    note: name === english ? '' : name,
    lines: [],
  };
}
