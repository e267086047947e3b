/*
 * Checks the filled form, gets it priced and hands it over to be placed as an order. `done` gives
 * OrderPlacing a chain of checks, a function that builds the request, the payment steps and a
 * handler for refusals. Gaps in the form leave through `gap$` and a toast, so the page can lead
 * the user to the first one. Form values come from the visit, guests from the page's blocks, and
 * the price id from the price check.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, of } from 'rxjs';
import { allPass } from '@app/booking/all-pass';
import { LateAnswersService } from '@app/booking/late-answers.service';
import { OrderPlacing } from '@app/booking/order-placing.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { AppError } from '@app/core/http/app-error';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import type { HotelPlaceOrderRequest } from '../../order-records';
import type { HotelCustomerListComponent } from '../guest-list/hotel-customer-list.component';
import { guestsOf } from '../guest-slots';
import type { HotelOverrunInfoComponent } from '../overrun-info/hotel-overrun-info.component';
import { placeOrderRequestOf, wishOf } from './booking-request';
import { type HotelFillOrderPlace, hotelFillOrderGaps } from './fill-order-gaps';
import { HotelBookingVisit } from './hotel-booking-visit.service';
import { HotelPayingService } from './hotel-paying.service';
import { HotelPriceCheckService } from './hotel-price-check.service';

/**
 * The refusal code that `explain` treats as a lost price instead of showing a toast.
 */
const priceGone = 1;

/** The blocks of the page that know the guests. */
export interface GuestBlocks {
  list: Pick<HotelCustomerListComponent, 'checkCustomers' | 'customerList'>;
  /** Only on business. */
  overrun?: Pick<
    HotelOverrunInfoComponent,
    'checkAgain' | 'checkOverrunValid' | 'getCustomers' | 'isChecked' | 'isChecking'
  >;
}

/** Turns a filled form into an order. */
@Injectable() // provided by the page
export class HotelOrderingService {
  private readonly visit = inject(HotelBookingVisit);
  private readonly price = inject(HotelPriceCheckService);
  private readonly placing = inject(OrderPlacing);
  private readonly paying = inject(HotelPayingService);
  private readonly http = inject(HotelOrderHttpService);
  private readonly toast = inject(ToastService);
  private readonly late = inject(LateAnswersService);
  private readonly gaps = new Subject<HotelFillOrderPlace>();
  /** Where the form has to be mended before it can become an order. */
  readonly gap$ = this.gaps.asObservable();

  done(blocks: GuestBlocks): void {
    const { hotel, searchParams } = this.visit.context;
    const stay = { ...searchParams, hotelNameCn: hotel?.hotelName };
    // Fixed at the moment of the tap. The request is built only when it is sent, because the price
    // id may arrive in between.
    const wish = wishOf(stay, guestsOf(blocks.list.customerList()));
    this.placing.attempt(
      allPass(
        () => of(this.isComplete(blocks)),
        () => this.hasPrice(blocks),
        // By now the policy may ask for a reason.
        () => of(this.isComplete(blocks)),
      ),
      {
        segment: 'hotel-detail',
        message: '正在下单',
        send: options => this.http.placeOrder(this.request(blocks), undefined, options),
        wish: () => wish,
        paying: this.paying,
        refuse: (refusal, isHere) => this.explain(refusal, isHere),
      },
      this.visit.left$,
    );
  }

  /** Tells all that is missing at once. */
  private isComplete({ list, overrun }: GuestBlocks): boolean {
    const { contactForm, customForm, roomsRefused } = this.visit;
    // Whether it is required may have changed since it was typed.
    customForm.controls.customizeData.updateValueAndValidity();
    // The text of the breach, which is also what the user reads. Undefined if there is no overrun
    // block.
    const breach = overrun?.checkOverrunValid();
    // Refused rooms hide the guest gap: with a refusal text, `rooms` is true and `guests` false
    // even if names are missing, and the guest list isn't checked at all.
    const missing = {
      rooms: !!roomsRefused(),
      guests: !roomsRefused() && !list.checkCustomers().complete,
      overrun: !!breach,
      customField: customForm.invalid,
      contact: contactForm.invalid,
    };
    const gaps = hotelFillOrderGaps(this.visit.customField()?.customizeFieldName, breach, roomsRefused());
    const message = gaps.textsOf(missing).join('；');
    const place = gaps.firstOf(missing);
    if (place) this.gaps.next(place);
    for (const form of [contactForm, customForm]) FormUtils.markFormAsTouched(form);
    if (message) void this.toast.showToast(message, true);
    // Only a gap with a text blocks the order. Rooms and overrun meet this because their flags
    // come from the texts themselves, so a new gap needs a text that isn't empty.
    return !message;
  }

  /** Waits for the price and the travel policy. */
  private hasPrice({ overrun }: GuestBlocks): Observable<boolean> {
    return this.late.wait({
      // Without an overrun block there is no policy check to wait for, so the price id alone
      // decides.
      isKnown: () => !!this.price.pricingResultId() && (overrun?.isChecked() ?? true),
      isLoading: () => this.price.isChecking() || !!overrun?.isChecking(),
      ask: () => {
        this.visit.askMissingPrice();
        overrun?.checkAgain();
      },
    });
  }

  /**
   * Call this only after the checks in `done` have passed: the price id must be set, and a
   * business trip must have its overrun block, because its guests are read from there.
   */
  private request({ list, overrun }: GuestBlocks): HotelPlaceOrderRequest {
    const { visit } = this;
    const isOnBusiness = visit.isOnBusiness();
    // On credit the invoice is left out, so `extrasOf` sends `needInvoice: false`. A custom text
    // of only spaces is trimmed to an empty string, which `extrasOf` drops.
    return placeOrderRequestOf({
      isOnBusiness,
      guests: isOnBusiness ? overrun!.getCustomers() : list.customerList(),
      pricingResultId: this.price.pricingResultId()!,
      contact: visit.contactForm.getRawValue(),
      latestArrivalTime: visit.latestArrivalTime(),
      specialNotes: visit.specialNotes.value,
      invoice: visit.isOnCredit() ? undefined : visit.invoice.invoice(),
      customizeData: visit.customField() && visit.customForm.getRawValue().customizeData.trim(),
    });
  }

  private explain({ code, message }: AppError, isHere: boolean): void {
    // A lost price is handed to the price check only while the user is still here. After they have
    // left, the same refusal becomes a toast.
    if (code === priceGone && isHere) this.price.lost.set(message);
    else void this.toast.showToast(message, true);
  }
}
