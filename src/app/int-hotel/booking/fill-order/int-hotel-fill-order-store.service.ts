/*
 * Holds what the booking form shows and derives the price from it. The constructor reads the
 * stored offer; if it is complete, setup loads the policy, the service fee and the user. The
 * total, the way to pay and the custom field are computed from these signals, so they change at
 * once when the user switches the kind of trip. Calling setup again starts a new load and drops
 * the one still running.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { FormGroup, Validators } from '@angular/forms';
import { Subject, takeUntil } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { unshownErrorText } from '@app/core/http/app-error';
import { StorageService } from '@app/core/session/storage.service';
import { contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { type PolicyImplementMixed, customFieldOf } from '@app/policy/policy-implement';
import { required } from '@app/shared/format/forms/blanks';
import { INT_HOTEL_ORDER_DATA_KEY } from '@app/shared/format/hotel/int-hotel-filter-options';
import type { IntHotelPlaceOrderData } from '../../records';
import { missingData } from './fill-order-errors';
import { IntHotelFillOrderService } from './int-hotel-fill-order.service';
import { nightPricesOf, totalFeeOf } from './totals';

/** State of one opened booking form: the chosen room, its price, and what the user has entered. */
@Injectable() // provided by the page
export class IntHotelFillOrderStore {
  private readonly bookingForm = inject(IntHotelFillOrderService);
  private readonly customData = inject(CustomizeFieldDataService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  /**
   * Emits at each start of setup, to end the previous load.
   */
  private readonly setups = new Subject<void>();
  private readonly left = new Subject<void>();
  /**
   * Emits when the store is destroyed, for subscriptions that should not outlive the form.
   */
  readonly destroyed$ = this.left.asObservable();

  /** The hotel and room that the hotel page has stored. Undefined until the device storage has been read. */
  readonly data = signal<Partial<IntHotelPlaceOrderData> | null | undefined>(undefined);
  /**
   * One line for each missing part. An empty string means that the offer is complete.
   */
  readonly missing = computed(() => missingData(this.data()).join('\n'));
  /**
   * The cast holds because an empty message proves that all five parts are there. The copies put
   * the prices for the nights of the stay into the plan and leave the stored data unchanged.
   */
  readonly offer = computed(() => {
    if (this.missing()) return undefined;
    const data = this.data() as IntHotelPlaceOrderData;
    const prices = nightPricesOf(data.ratePlan, data.context);
    return { ...data, ratePlan: { ...data.ratePlan, prices } };
  });

  readonly isOnBusiness = signal(true);
  readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  readonly policyStatus = signal<Partial<PolicyImplementMixed>>({});
  private readonly serviceFee = signal(0);
  /**
   * A private trip has no service fee. The loaded fee is kept, so switching back to business needs
   * no new request.
   */
  readonly realServiceFee = computed(() => (this.isOnBusiness() ? this.serviceFee() : 0));
  /**
   * True for each private trip, and for a business trip unless the policy enables credit. It is
   * also true until the policy has loaded.
   */
  readonly isPersonalPay = computed(() => !(this.isOnBusiness() && this.policyStatus().creditEnableMixed));
  readonly customField = computed(() =>
    this.isOnBusiness() ? customFieldOf(this.policyStatus()) : undefined,
  );
  /** The total price. Undefined until the service fee has loaded, and if the room has no price. */
  readonly totalFee = computed(() => {
    // An offer alone is not enough: before the state is ready the fee is still 0, and the total
    // would be too low.
    const offer = this.offer();
    if (!offer || this.state() !== 'ready') return undefined;
    const { ratePlan, roomData } = offer;
    const { prices } = ratePlan;
    if (!prices.length) return undefined;
    return totalFeeOf({ prices, roomCount: roomData.roomCount, serviceFee: this.realServiceFee() });
  });

  readonly contactForm = new FormGroup(contactControls(required, Validators.email));
  readonly specialNotes = signal('');

  constructor() {
    inject(DestroyRef).onDestroy(() => this.left.next());
    // The page doesn't provide this service itself, so values from an earlier booking could still
    // be in it.
    this.customData.cleanup();
    void this.loadStoredOffer();
  }

  setup(): void {
    // Has to run before the new subscription, which listens to the same subject and would
    // otherwise be cancelled at once.
    this.setups.next();
    this.state.set('loading');
    this.bookingForm
      .setup()
      .pipe(takeUntil(this.setups), takeUntil(this.left))
      .subscribe({
        next: ([policy, serviceFee, user]) => {
          this.policyStatus.set(policy);
          this.serviceFee.set(serviceFee);
          this.customData.initCustomData(policy.customizeFieldConfig);
          // Fills in the user's own details only while the contact is untouched, so a second setup
          // doesn't overwrite what was typed.
          if (this.contactForm.pristine) this.contactForm.patchValue(contactOf(user));
          // Set last, because totalFee relies on the fee once the state is ready.
          this.state.set('ready');
        },
        error: (error: Error) => {
          this.state.set('failed');
          const text = unshownErrorText(error);
          if (text) void this.toast.showToast(text);
        },
      });
  }

  private async loadStoredOffer(): Promise<void> {
    const data = await this.storage.getValue<Partial<IntHotelPlaceOrderData>>(INT_HOTEL_ORDER_DATA_KEY);
    // Without stored data this becomes false, so the form counts as a private trip.
    this.isOnBusiness.set(!!data?.context?.isOnBusiness);
    // Null says that the storage was read and held nothing, unlike undefined, which means not read
    // yet.
    this.data.set(data ?? null);
    // With an incomplete offer nothing is loaded and the state stays 'loading'; the messages in
    // missing tell why.
    if (this.offer()) this.setup();
  }
}
