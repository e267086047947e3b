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

/** State of one opened booking form: the chosen room, its price, and what the user has entered. */
@Injectable() // provided by the page
export class HotelFillOrderStore {
  private readonly bookingForm = inject(HotelFillOrderService);
  private readonly price = inject(HotelPriceCheckService);
  private readonly search = inject(HotelSearchService);
  private readonly employees = inject(HotelEmployeeMultipleService);
  private readonly toast = inject(ToastService);
  private readonly left = new Subject<void>();
  readonly destroyed$ = this.left.asObservable();

  /**
   * The hotel and room that the user chose. Read only once, when the form opens: the user can leave the form
   * open and search again in another tab of the tab bar, which must not change this booking.
   */
  readonly context = this.search.searchContext;
  readonly ratePlan = this.context.room && this.context.ratePlan;
  readonly prices = this.ratePlan?.dayPrices ?? [];
  readonly singleRoomFee = singleRoomFeeOf(this.prices);

  private readonly isOfOrganisation = toSignal(inject(AuthService).checkTypes(organisationTypes));
  readonly isOnBusiness = signal(!!this.context.isOnBusiness);
  /**
   * Whether only people named in the travel approval of a link login can be guests. Always false for a
   * private trip.
   */
  readonly useExternalParams = computed(
    () => !!this.bookingForm.approvalConstraints()?.fixesTravellers && this.isOnBusiness(),
  );
  /**
   * The travel approval that the user may use for this booking, but doesn't have to. The guests named in it
   * get its number when they are added, and the user can remove the number.
   */
  readonly optionalApproval = computed(() =>
    this.policy().approvalEnabled ? this.bookingForm.approvalConstraints()?.optionalApproval : undefined,
  );
  /**
   * Whether the form lets the user switch between a business and a private trip. A travel approval can forbid
   * the switch, but only if the user has searched for a business trip.
   */
  readonly showTravelType = computed(() => {
    const constraints = this.bookingForm.approvalConstraints();
    const isBound = constraints?.fixesTravelType && this.context.isOnBusiness;
    return !!constraints && !isBound && !!this.isOfOrganisation();
  });
  /** True until it is known whether a travel approval forbids the switch. The form keeps the place free. */
  readonly mayShowTravelType = computed(
    () => this.state() === 'loading' && !this.bookingForm.approvalConstraints() && !!this.isOfOrganisation(),
  );
  private readonly fewestRooms = lowestRoomCount(this.ratePlan ?? {});
  readonly roomCount = signal(this.fewestRooms);

  readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  readonly policy = computed(() => (this.isOnBusiness() ? this.bookingForm.corpHotelPolicy() : noPolicy));
  readonly customField = computed(() => customFieldOf(this.policy()));
  readonly isOnCredit = computed(
    () => this.isOnBusiness() && !!this.bookingForm.corpHotelPolicy().creditEnableMixed,
  );

  readonly fees = computed(() =>
    feesFor(this.isOnBusiness(), this.ratePlan ?? {}, {
      serviceFee: this.bookingForm.serviceFee(),
      trusteeFeeInfo: this.bookingForm.trusteeFeeInfo(),
    }),
  );
  /** The total of a business trip is undefined until its fees have loaded. */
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
  readonly latestArrivalTime = signal<string | undefined>(undefined);
  readonly invoice = new ChosenInvoice();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.left.next());
    this.bookingForm
      .getReady()
      .pipe(takeUntilDestroyed())
      .subscribe(({ result, msg }) => {
        if (result) this.applyLoadedData();
        else if (msg) void this.toast.showToast(msg);
        this.state.set(result ? 'ready' : 'failed');
      });
    if (this.ratePlan) this.setup();
  }

  setup(): void {
    this.state.set('loading');
    const { hotel, searchParams } = this.context;
    const cityCode = hotel?.cityCode || searchParams?.cityCode;
    this.bookingForm.setup({ to: { cityCode }, firstDay: searchParams?.checkInDate });
    this.checkPriceIfMissing();
  }

  setRoomCount(count: number): void {
    this.roomCount.set(count);
    this.price.check(this.context, count);
  }

  switchTravelType(isOnBusiness: boolean): void {
    this.isOnBusiness.set(isOnBusiness);
    this.search.updateTravelType(isOnBusiness);
    this.setRoomCount(this.fewestRooms);
  }

  /** Repeats the price check if the last one failed. */
  checkPriceIfMissing(): void {
    if (!this.price.pricingResultId() && !this.price.isChecking()) {
      this.price.check(this.context, this.roomCount());
    }
  }

  private applyLoadedData(): void {
    this.employees.corpHotelPolicy = this.bookingForm.corpHotelPolicy();
    if (this.contactForm.pristine) this.contactForm.patchValue(contactOf(this.bookingForm.user()));
  }
}
