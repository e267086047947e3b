import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { Subject } from 'rxjs';
import { organisationTypes } from '@app/core/constants';
import { ToastService } from '@app/core/feedback/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { ChosenInvoice } from '@app/invoice/chosen-invoice';
import { contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { type HotelPolicyImplementMixed, customFieldOf } from '@app/policy/policy-implement';
import { required } from '@app/shared/format/forms/blanks';
import { HotelSearchService } from '../../search/hotel-search.service';
import { HotelEmployeeMultipleService } from '../guests/hotel-employee-multiple.service';
import { lowestRoomCount } from '../room-count/room-counts';
import { feesFor, singleRoomFeeOf, totalFeeOf } from '../totals';
import { HotelFillOrderService } from './hotel-fill-order.service';
import { HotelPriceCheckService } from './hotel-price-check.service';

const noPolicy: Partial<HotelPolicyImplementMixed> = {};

/** One visit of the fill order: the chosen rooms, what they cost on this kind of trip, and what the user has filled in. */
@Injectable() // provided by the page
export class HotelFillOrderStore {
  private readonly order = inject(HotelFillOrderService);
  private readonly price = inject(HotelPriceCheckService);
  private readonly search = inject(HotelSearchService);
  private readonly employees = inject(HotelEmployeeMultipleService);
  private readonly toast = inject(ToastService);
  private readonly left = new Subject<void>();
  readonly destroyed$ = this.left.asObservable();

  /** Taken once: the next search in another tab is none of this booking's business. */
  readonly context = this.search.searchContext;
  readonly ratePlan = this.context.room && this.context.ratePlan;
  readonly prices = this.ratePlan?.dayPrices ?? [];
  readonly singleRoomFee = singleRoomFeeOf(this.prices);

  private readonly isOfOrganisation = toSignal(inject(AuthService).checkTypes(organisationTypes));
  readonly isOnBusiness = signal(!!this.context.isOnBusiness);
  /** A private booking has nothing to do with the application behind the login. */
  readonly useExternalParams = computed(() => !!this.order.binding()?.fixesTravellers && this.isOnBusiness());
  /** Free to be used: guests whom it names start with it, where they can see and change that. */
  readonly offered = computed(() =>
    this.policy().approvalEnabled ? this.order.binding()?.optionalApproval : undefined,
  );
  /** Whoever has searched privately may change their mind, and change it back. */
  readonly showTravelType = computed(() => {
    const constraints = this.order.binding();
    const isBound = constraints?.fixesTravelType && this.context.isOnBusiness;
    return !!constraints && !isBound && !!this.isOfOrganisation();
  });
  private readonly fewestRooms = lowestRoomCount(this.ratePlan ?? {});
  readonly roomCount = signal(this.fewestRooms);

  readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  readonly policy = computed(() => (this.isOnBusiness() ? this.order.corpHotelPolicy() : noPolicy));
  /** Until the policy has come, a room above the standard needs a reason. */
  readonly asksOverrunReason = computed(
    () => this.state() !== 'ready' || !!this.order.corpHotelPolicy().hotelOverrunReason,
  );
  /** Who may not book for others fills one room, and only with themselves. */
  private readonly isSelfBookingOnly = computed(
    () => !this.useExternalParams() && this.policy().canBookingForOthers === false,
  );
  /** Why nobody could fill the rooms of this plan. */
  readonly roomsRefused = computed(() =>
    this.isSelfBookingOnly() && this.fewestRooms > 1
      ? `不能为他人代订，此价格${this.fewestRooms}间起订，请选择其他房型`
      : '',
  );
  readonly customField = computed(() => customFieldOf(this.policy()));
  readonly isOnCredit = computed(
    () => this.isOnBusiness() && !!this.order.corpHotelPolicy().creditEnableMixed,
  );

  readonly fees = computed(() =>
    feesFor(this.isOnBusiness(), this.ratePlan ?? {}, {
      serviceFee: this.order.serviceFee(),
      trusteeFeeInfo: this.order.trusteeFeeInfo(),
    }),
  );
  /** On business nobody knows it before the fees have come. */
  readonly totalFee = computed(() =>
    this.isOnBusiness() && this.state() !== 'ready'
      ? undefined
      : totalFeeOf({ prices: this.prices, roomCount: this.roomCount(), ...this.fees() }),
  );

  readonly contactForm = new FormGroup(contactControls());
  readonly customForm = new FormGroup({
    customizeData: new FormControl('', {
      nonNullable: true,
      validators: control => (this.customField()?.customizeFieldRequired ? required(control) : null),
    }),
  });
  readonly specialNotes = new FormControl('', { nonNullable: true });
  /** Nothing is sent before the user has chosen it. */
  readonly latestArrivalTime = signal<string | undefined>(undefined);
  readonly invoice = new ChosenInvoice();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.left.next());
    this.order
      .getReady()
      .pipe(takeUntilDestroyed())
      .subscribe(({ result, msg }) => {
        if (result) this.begin();
        else if (msg) void this.toast.showToast(msg);
        this.state.set(result ? 'ready' : 'failed');
      });
    if (this.ratePlan) this.setup();
  }

  setup(): void {
    this.state.set('loading');
    const { hotel, searchParams } = this.context;
    const cityCode = hotel?.cityCode || searchParams?.cityCode;
    this.order.setup({ to: { cityCode }, firstDay: searchParams?.checkInDate });
    this.askMissingPrice();
  }

  setRoomCount(count: number): void {
    if (this.isSelfBookingOnly() && count > this.roomCount()) {
      return void this.toast.showToast('不能为他人代订，无法修改');
    }
    this.takeRoomCount(count);
  }

  switchTravelType(isOnBusiness: boolean): void {
    this.isOnBusiness.set(isOnBusiness);
    this.search.updateTravelType(isOnBusiness);
    // Its title was chosen for who pays.
    this.invoice.set(undefined);
    this.takeRoomCount(this.fewestRooms);
  }

  /** Asks again when the last question has failed. */
  askMissingPrice(): void {
    if (!this.price.pricingResultId() && !this.price.isChecking()) this.checkPrice();
  }

  private begin(): void {
    // More rooms may have been chosen before anybody knew.
    if (this.isSelfBookingOnly() && this.roomCount() > this.fewestRooms) this.takeRoomCount(this.fewestRooms);
    this.employees.corpHotelPolicy = this.order.corpHotelPolicy();
    if (this.contactForm.pristine) this.contactForm.patchValue(contactOf(this.order.user()));
  }

  private takeRoomCount(count: number): void {
    this.roomCount.set(count);
    this.checkPrice();
  }

  private checkPrice(): void {
    this.price.check(this.context, this.roomCount());
  }
}
