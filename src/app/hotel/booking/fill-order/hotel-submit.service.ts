import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, of } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { PendingDataService } from '@app/booking/pending-data.service';
import { PlaceOrderService } from '@app/booking/place-order.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { AppError } from '@app/core/http/app-error';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import type { HotelPlaceOrderRequest } from '../../order-records';
import type { HotelCustomerListComponent } from '../guest-list/hotel-customer-list.component';
import { guestsOf } from '../guest-slots';
import type { HotelOverrunInfoComponent } from '../overrun-info/hotel-overrun-info.component';
import { placeOrderRequestOf, fingerprintOf } from './booking-request';
import { type HotelFillOrderSection, hotelFillOrderErrors } from './fill-order-errors';
import { HotelFillOrderStore } from './hotel-fill-order-store.service';
import { NewHotelOrderPayment } from './new-hotel-order-payment.service';
import { HotelPriceCheckService } from './hotel-price-check.service';

const priceGone = 1;

/** The two sections of the booking form that show the guests. */
export interface GuestBlocks {
  list: Pick<HotelCustomerListComponent, 'checkCustomers' | 'customerList'>;
  /** Undefined on a private trip, which has no travel policy. */
  overrun?: Pick<
    HotelOverrunInfoComponent,
    'checkAgain' | 'checkOverrunValid' | 'getCustomers' | 'isChecked' | 'isChecking'
  >;
}

/** Validates the booking form and places the order. */
@Injectable() // provided by the page
export class HotelSubmitService {
  private readonly store = inject(HotelFillOrderStore);
  private readonly price = inject(HotelPriceCheckService);
  private readonly placeOrder = inject(PlaceOrderService);
  private readonly payment = inject(NewHotelOrderPayment);
  private readonly http = inject(HotelOrderHttpService);
  private readonly toast = inject(ToastService);
  private readonly pendingData = inject(PendingDataService);
  private readonly invalidSections = new Subject<HotelFillOrderSection>();
  /** Emits the first section with an error, for the page to scroll to. */
  readonly invalidSection$ = this.invalidSections.asObservable();

  done(blocks: GuestBlocks): void {
    const { hotel, searchParams } = this.store.context;
    const stay = { ...searchParams, hotelNameCn: hotel?.hotelName };
    const fingerprint = fingerprintOf(stay, guestsOf(blocks.list.customerList()));
    this.placeOrder.attempt(
      confirmAll(
        () => of(this.isComplete(blocks)),
        () => this.waitForPriceAndPolicy(blocks),
        // Validates the form a second time. The order has waited for the policy check, which may have found
        // that the user must give a reason for the room price.
        () => of(this.isComplete(blocks)),
      ),
      {
        detailPath: 'hotel-detail',
        message: '正在下单',
        send: options => this.http.placeOrder(this.request(blocks), undefined, options),
        fingerprint: () => fingerprint,
        payment: this.payment,
        showRefusal: (refusal, isPageActive) => this.showBookingError(refusal, isPageActive),
      },
      this.store.destroyed$,
    );
  }

  /** Returns whether the form is complete. If not, shows all missing fields in one message. */
  private isComplete({ list, overrun }: GuestBlocks): boolean {
    const { contactForm, customForm } = this.store;
    // The organisation's custom field may have become required since the user typed.
    customForm.controls.customizeData.updateValueAndValidity();
    const violation = overrun?.checkOverrunValid();
    const missing = {
      guests: !list.checkCustomers().complete,
      overrun: !!violation,
      customField: customForm.invalid,
      contact: contactForm.invalid,
    };
    const missingFields = hotelFillOrderErrors(this.store.customField()?.customizeFieldName, violation);
    const message = missingFields.textsOf(missing).join('；');
    const invalidSection = missingFields.firstOf(missing);
    if (invalidSection) this.invalidSections.next(invalidSection);
    for (const form of [contactForm, customForm]) FormUtils.markFormAsTouched(form);
    if (message) void this.toast.showToast(message, true);
    return !message;
  }

  /** Waits until the price is confirmed and all guests have been checked against the travel policy. */
  private waitForPriceAndPolicy({ overrun }: GuestBlocks): Observable<boolean> {
    return this.pendingData.wait({
      isKnown: () => !!this.price.pricingResultId() && (overrun?.isChecked() ?? true),
      isLoading: () => this.price.isChecking() || !!overrun?.isChecking(),
      loadMissing: () => {
        this.store.checkPriceIfMissing();
        overrun?.checkAgain();
      },
    });
  }

  private request({ list, overrun }: GuestBlocks): HotelPlaceOrderRequest {
    const { store } = this;
    const isOnBusiness = store.isOnBusiness();
    return placeOrderRequestOf({
      isOnBusiness,
      guests: isOnBusiness ? overrun!.getCustomers() : list.customerList(),
      pricingResultId: this.price.pricingResultId()!,
      contact: store.contactForm.getRawValue(),
      latestArrivalTime: store.latestArrivalTime(),
      specialNotes: store.specialNotes.value,
      invoice: store.invoice.invoice(),
      customizeData: store.customField() && store.customForm.getRawValue().customizeData.trim(),
    });
  }

  private showBookingError({ code, message }: AppError, isPageActive: boolean): void {
    if (code === priceGone && isPageActive) this.price.unavailableMessage.set(message);
    else void this.toast.showToast(message, true);
  }
}
