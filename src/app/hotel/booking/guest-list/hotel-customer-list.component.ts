import { Component, DestroyRef, computed, effect, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import { type OptionalApproval, withOptionalApproval } from '@app/approval/optional-approval';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { type GuestSlots, guestsOf, resized, withAll, withEdited, withOne } from '../guest-slots';
import { HotelEmployeeMultipleService } from '../guests/hotel-employee-multiple.service';
import { HotelPlaceOrderUtils } from '../hotel-place-order-utils';
import type { HotelBookingGuest, HotelEmployeeGuest } from '../../order-records';
import { injectAskToRemove } from './ask-to-remove';
import { GuestPicker } from './guest-picker';
import { GuestSlotComponent, type ShownGuest } from './guest-slot.component';
import { missingForGuest } from './missing-for-guest';

/** The section of the booking form in which the user chooses a guest for each room. */
@Component({
  selector: 'app-hotel-customer-list',
  imports: [GuestSlotComponent, ThrottleClickDirective],
  template: `
    @for (room of rooms(); track $index) {
      <app-guest-slot
        [label]="rooms().length > 1 ? '房间' + ($index + 1) : '入住人'"
        [placeholder]="rooms().length > 1 ? '每间需选择1位入住人' : '请选择入住人'"
        [guest]="room"
        [canRemove]="canUpdateCustomerList()"
        (choose)="tapSlot($index)"
        (remove)="remove($index)"
      />
    }
    <!-- Shown once a room has a guest. While all rooms are empty, a tap on any of them does the same. -->
    @if (canUpdateCustomerList() && hasGuests()) {
      <button type="button" class="mvr-plain-button add" (throttleClick)="add()">
        <img src="assets/icon/common/add-big.svg" alt="" />
        选择入住人
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    app-guest-slot,
    .add {
      border-bottom: 1px solid var(--mvr-line);
    }
    .add {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 6px;
      width: calc(100% - 32px);
      margin-inline: 16px;
      color: var(--mvr-primary-text);
      font-size: 14px;

      img {
        width: 16px;
        height: 16px;
      }
    }
  `,
})
export class HotelCustomerListComponent {
  readonly roomCount = input(1);
  readonly policy = input<Partial<PolicyImplementMixed>>({});
  readonly isOnBusiness = input(true);
  /** True if the guests must come from the travel approval of a link login. */
  readonly useExternalParams = input(false);
  /** A travel approval for this booking. The guests named in it can use it, but don't have to. */
  readonly optionalApproval = input<OptionalApproval>();
  readonly checkInDate = input<string>();

  private readonly logger = getLogger('HotelCustomerListComponent');
  private readonly employees = inject(HotelEmployeeMultipleService);
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly guestPicker = new GuestPicker();
  private readonly askToRemove = injectAskToRemove();

  /**
   * The guest of each room. Business and private trips choose guests from different lists, so a switch clears
   * the rooms.
   */
  private readonly slots = linkedSignal<
    { count: number; isOnBusiness: boolean },
    GuestSlots<HotelBookingGuest>
  >({
    source: () => ({ count: this.roomCount(), isOnBusiness: this.isOnBusiness() }),
    computation: ({ count, isOnBusiness }, before) =>
      resized(before?.source.isOnBusiness === isOnBusiness ? before.value : [], count),
  });

  /**
   * The guest of each room. `invalidMsg` lists the data that the organisation requires and the guest lacks.
   */
  readonly customerList = computed<GuestSlots<HotelBookingGuest>>(() => {
    if (!this.isOnBusiness()) return this.slots();
    const policy = this.policy();
    return (this.slots() as GuestSlots<HotelEmployeeGuest>).map(
      guest => guest && { ...guest, invalidMsg: missingForGuest(guest, policy) },
    );
  });

  protected readonly canUpdateCustomerList = computed(
    () => !this.isOnBusiness() || this.useExternalParams() || !!this.policy().canBookingForOthers,
  );
  protected readonly rooms = computed(() => this.customerList().map(guest => guest && this.shown(guest)));

  protected readonly hasGuests = computed(() => this.slots().some(Boolean));

  constructor() {
    this.guestPicker.picked$
      .pipe(takeUntilDestroyed())
      .subscribe(picked => this.slots.update(slots => withAll(slots, this.withApproval(picked))));
    this.guestPicker.edited$
      .pipe(takeUntilDestroyed())
      .subscribe(edited => this.slots.update(slots => withEdited(slots, edited)));
    effect(onCleanup => {
      if (!this.isOnBusiness()) return;
      const user$ = this.findPrefilledGuests();
      const filling = user$ && this.fill(user$);
      if (filling) onCleanup(() => filling.unsubscribe());
    });
    // After a link login, the travel approval may load only when the user has already chosen guests. The
    // guests whom it names then get its number here.
    effect(() => {
      if (this.optionalApproval())
        this.slots.update(slots => slots.map(guest => guest && this.withApproval([guest])[0]));
    });
  }

  checkCustomers(): { message: string; complete: boolean } {
    return HotelPlaceOrderUtils.checkRoomComplete(this.customerList());
  }

  protected tapSlot(place: number): void {
    const guest = this.slots()[place];
    if (!guest) this.add(place);
    else if (!this.isOnBusiness()) this.guestPicker.editTraveller(guest);
    else {
      const canChangeApproval = !this.useExternalParams();
      this.guestPicker.editEmployee(guest as HotelEmployeeGuest, this.checkInDate(), canChangeApproval);
    }
  }

  /**
   * Opens a page to choose guests. Most of these pages return the guests of all rooms. Only the page for the
   * travel approval of a link login returns a single guest, who gets the room with the index `place`, or else
   * the first empty room.
   */
  protected add(place?: number): void {
    const guests = guestsOf(this.slots());
    const count = this.roomCount();
    if (!this.isOnBusiness()) this.guestPicker.pickTravellers(guests, count);
    else if (!this.useExternalParams()) this.guestPicker.pickEmployees(guests as HotelEmployeeGuest[], count);
    else if (guests.length === count) void this.toast.showToast('不可选择更多入住人');
    else {
      const ids = guests.map(({ id }) => id!);
      this.guestPicker
        .pickFromApproval(ids, this.policy())
        .subscribe(guest => this.slots.update(slots => withOne(slots, guest, place)));
    }
  }

  protected remove(place: number): void {
    const guest = this.slots()[place];
    if (!guest) return;
    this.askToRemove(guest, () =>
      this.slots.update(slots => slots.map(other => (other?.id === guest.id ? undefined : other))),
    );
  }

  private findPrefilledGuests(): Observable<HotelBookingGuest[]> | undefined {
    if (this.useExternalParams()) return this.employees.fillEmployeeInApproval();
    if (this.policy().canBookingForOthers === false) return this.employees.addSelf();
    const optionalApproval = this.optionalApproval();
    return optionalApproval && this.employees.addSelf(optionalApproval);
  }

  private withApproval(guests: readonly HotelBookingGuest[]): HotelBookingGuest[] {
    return guests.map(guest => withOptionalApproval(guest, this.optionalApproval()));
  }

  /** Puts the emitted guests into the empty rooms. */
  private fill(user$: Observable<HotelBookingGuest[]>) {
    return user$.pipe(takeUntilDestroyed(this.destroyRef)).subscribe({
      next: users =>
        this.withApproval(users).forEach(user => this.slots.update(slots => withOne(slots, user))),
      error: (error: unknown) => this.logger.warn('fill', error),
    });
  }

  private shown(guest: HotelBookingGuest): ShownGuest {
    const { departmentName, invalidMsg, projectName, approvalNo } = guest as Partial<HotelEmployeeGuest>;
    const facts = [projectName && `关联项目 ${projectName}`, approvalNo && `审批单号 ${approvalNo}`];
    return {
      name: NameUtils.getName(guest),
      note: departmentName,
      lines: invalidMsg
        ? [{ text: invalidMsg, isMissing: true }]
        : facts.flatMap(text => (text ? [{ text }] : [])),
    };
  }
}
