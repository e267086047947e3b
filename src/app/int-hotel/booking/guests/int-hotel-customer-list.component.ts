import { Component, DestroyRef, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, type Observable, type Subscription, catchError, finalize, switchMap } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import type { ShownGuest } from '@app/hotel/booking/guest-list/guest-slot.component';
import type { TravelEmployee } from '@app/people/records';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { IntHotelRoomData } from '../../records';
import { GuestGridComponent } from './guest-grid.component';
import { guestLines } from './guest-lines';
import { GuestRooms } from './guest-rooms';
import { IntHotelEmployeeService } from './int-hotel-employee.service';

/** The guests of a business trip, who are colleagues. */
@Component({
  selector: 'app-hotel-customer-list',
  imports: [GuestGridComponent],
  template: `
    <app-guest-grid
      [rooms]="shown()"
      [waiting]="waiting()"
      [canRemove]="!!policyStatus().canBookingForOthers"
      (choose)="choose($event)"
      (remove)="guests.remove($event)"
    />
  `,
})
export class IntHotelCustomerListComponent {
  private readonly logger = getLogger('IntHotelCustomerListComponent');
  private readonly employees = inject(IntHotelEmployeeService);
  private readonly router = inject(RouterService);
  private readonly destroyRef = inject(DestroyRef);

  readonly roomData = input.required<IntHotelRoomData>();
  readonly checkInDate = input<string>();
  readonly policyStatus = input<Partial<PolicyImplementMixed>>({});

  protected readonly guests = new GuestRooms<TravelEmployee>(this.roomData);
  /** The guests of each room; slots without a guest are undefined. The order request uses this list. */
  readonly rooms = this.guests.rooms;
  /** True if all chosen guests have loaded and none of them lacks data that the organisation requires. */
  readonly isComplete = computed(
    () =>
      !this.waiting().length &&
      this.guests
        .guests()
        .every(guest => guestLines(guest, this.policyStatus()).every(line => !line.isMissing)),
  );
  protected readonly shown = computed(() =>
    this.rooms().map(room => room.map(guest => guest && this.shownOf(guest))),
  );

  /** The numbers of the guest slots whose chosen guest is still loading. */
  protected readonly waiting = signal<readonly number[]>([]);
  /**
   * For each guest slot, the subscription that waits until the user has chosen a guest. If the user taps the
   * slot again, a new subscription replaces it.
   */
  private readonly guestSubscriptions = new Map<number, Subscription>();

  constructor() {
    effect(() => {
      this.policyStatus();
      untracked(() => this.addSelf());
    });
  }

  clear(): void {
    for (const subscription of this.guestSubscriptions.values()) subscription.unsubscribe();
    this.guests.clear();
    this.addSelf();
  }

  protected choose(place: number): void {
    const guest = this.guests.at(place);
    this.receiveGuest(place);
    Object.assign(this.employees, {
      policyStatus: this.policyStatus(),
      addedIds: this.guests.guests().map(({ id }) => id),
      employee: guest,
      checkInDate: this.checkInDate(),
    });
    void this.router.push(guest ? 'int-hotel-employee-editor' : 'int-hotel-employee-picker');
  }

  /** Makes the user the first guest, if the user may not book for others. */
  private addSelf(): void {
    if (this.policyStatus().canBookingForOthers !== false || this.guests.at(0)) return;
    this.receiveGuest(0);
    this.employees.addSelf();
  }

  private receiveGuest(place: number): void {
    this.guestSubscriptions.get(place)?.unsubscribe();
    const subscription = this.employees
      .getEmployee()
      .pipe(
        switchMap(record$ => this.wait(place, record$)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(guest => this.guests.put(place, guest));
    this.guestSubscriptions.set(place, subscription);
  }

  private wait(place: number, record$: Observable<TravelEmployee>): Observable<TravelEmployee> {
    this.waiting.update(places => [...places, place]);
    return record$.pipe(
      catchError((error: unknown) => {
        BusinessErrorHandler.handleError(error, 'getEmployeeForTravelInfo', this.logger);
        return EMPTY;
      }),
      finalize(() => this.waiting.update(places => places.filter(other => other !== place))),
    );
  }

  private shownOf(guest: TravelEmployee): ShownGuest {
    const name = NameUtils.getName(guest, true);
    const { departmentName = '' } = guest;
    const lines = guestLines(guest, this.policyStatus());
    if (name) return { name, note: departmentName, lines };
    const known = NameUtils.getName(guest);
    return { name: known, nameProblem: '请完善英文名', note: `${known} ${departmentName}`, lines };
  }
}
