import { Injectable, inject } from '@angular/core';
import { Observable, Subject, defer, firstValueFrom, of } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { PlaceOrderService } from '@app/booking/place-order.service';
import type { OrderFingerprint } from '@app/booking/order-fingerprint';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { ToastService } from '@app/core/feedback/toast.service';
import type { AppError } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { fingerprintOf } from '@app/hotel/booking/fill-order/booking-request';
import type { InvoiceInfoComponent } from '@app/invoice/invoice-info/invoice-info.component';
import type { CustomizeFieldDataInfoComponent } from '@app/people/fields/customize-field-data-info/customize-field-data-info.component';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import type { IntHotelPlaceOrderRequest } from '../../order-records';
import { IntHotelSearchService } from '../../search/int-hotel-search.service';
import { PriceTimer } from '../../search/price-timer';
import {
  type IntHotelGuestRooms,
  guestsOfRooms,
  isOtherNationality,
  placeOrderRequestOf,
} from './booking-request';
import { type IntHotelFillOrderSection, intHotelFillOrderErrors } from './fill-order-errors';
import { IntHotelFillOrderStore } from './int-hotel-fill-order-store.service';
import { IntHotelFillOrderService } from './int-hotel-fill-order.service';
import { NewIntHotelOrderPayment } from './new-int-hotel-order-payment.service';

/** Error codes: the offer is no longer available, or its price has changed. */
const offerGone: readonly number[] = [1, 2];

/** The sections of the booking form whose values are not in `IntHotelFillOrderStore`. */
export interface FormBlocks {
  guests: {
    rooms: () => IntHotelGuestRooms;
    /** Whether the guests have all data that the organisation requires. Only on a business trip. */
    isComplete?: () => boolean;
  };
  /** Only if the organisation has a custom field. */
  customField?: Pick<CustomizeFieldDataInfoComponent, 'form'>;
  /** Only for orders that the user pays, not the organisation. */
  invoice?: Pick<InvoiceInfoComponent, 'needInvoice' | 'invoiceInfo'>;
}

/**
 * Validates the booking form and places the order. If the prices expire before that, sends the user back to
 * the hotel's page, which reloads the rooms.
 */
@Injectable() // provided by the page
export class IntHotelSubmitService {
  private readonly store = inject(IntHotelFillOrderStore);
  private readonly bookingForm = inject(IntHotelFillOrderService);
  private readonly placeOrderService = inject(PlaceOrderService);
  private readonly payment = inject(NewIntHotelOrderPayment);
  private readonly search = inject(IntHotelSearchService);
  private readonly centre = inject(OrderCentreService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly invalidSections = new Subject<IntHotelFillOrderSection>();
  /** Emits the first section with an error, for the page to scroll to. */
  readonly invalidSection$ = this.invalidSections.asObservable();

  private readonly pageUrl = this.router.getCurrentUrl();
  private readonly timer = new PriceTimer(
    () => this.showPriceChange(),
    () => this.router.getCurrentUrl().startsWith(this.pageUrl),
  );

  constructor() {
    this.timer.start();
  }

  placeOrder(blocks: FormBlocks): void {
    if (this.store.state() === 'failed') return this.store.setup();
    if (this.store.state() === 'loading') return void this.toast.showToast('正在查询费用，请稍候');
    const preOrderChecks$ = confirmAll(
      () => defer(() => of(this.isComplete(blocks))),
      () => this.checkNationality(blocks.guests.rooms()),
    );
    this.placeOrderService.attempt(
      preOrderChecks$,
      {
        detailPath: 'inthotel-detail',
        message: '订单生成中...',
        send: options => {
          // Once the order is sent, the alert about expired prices must not open any more.
          this.timer.stop();
          return this.bookingForm.placeOrder(this.request(blocks), options);
        },
        fingerprint: () => this.fingerprint(blocks.guests.rooms()),
        payment: this.payment,
        showRefusal: (refusal, isPageActive) => this.showBookingError(refusal, isPageActive),
      },
      this.store.destroyed$,
    );
  }

  /** Goes back from any page to the rooms of the hotel, and reloads them. */
  async onPriceChange(): Promise<void> {
    await this.router.backToPath('int-hotel-detail');
    this.search.emitPriceExpired();
  }

  private showPriceChange(): void {
    void this.alert.showAlertWithSingleButton({
      message: '房型价格有变，请返回详情页重新查询',
      backdropDismiss: false,
      okCallback: () => void this.onPriceChange(),
    });
  }

  private showBookingError({ code, message }: AppError, isPageActive: boolean): void {
    const isGone = isPageActive && offerGone.includes(code);
    if (!isGone) this.timer.resume();
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(message),
      backdropDismiss: !isGone,
      okCallback: () => void (isGone && this.onPriceChange()),
    });
  }

  /**
   * Returns whether the form is complete. If not, shows what is missing and scrolls there. An invalid contact
   * is reported first and alone.
   */
  private isComplete({ guests, customField, invoice }: FormBlocks): boolean {
    const { contactForm } = this.store;
    if (contactForm.invalid) {
      FormUtils.markFormAsTouched(contactForm);
      this.invalidSections.next('contact');
      void this.toast.showToast('请完善联系人');
      return false;
    }
    const isEachRoomTaken = guests.rooms().every(room => room.some(Boolean));
    const missing = {
      guests: !isEachRoomTaken || guests.isComplete?.() === false,
      customField: !!customField?.form.invalid,
      invoice: !!invoice?.needInvoice() && !invoice.invoiceInfo(),
    };
    const invalidSection = intHotelFillOrderErrors.firstOf(missing);
    if (!invalidSection) return true;
    this.invalidSections.next(invalidSection);
    const texts = intHotelFillOrderErrors.textsOf(missing);
    void this.toast.showToast(texts.map(text => `${text}\n`).join(''));
    return false;
  }

  /**
   * If no guest has the nationality with which the user searched, asks whether to go on: the hotel may charge
   * more.
   */
  private checkNationality(rooms: IntHotelGuestRooms): Observable<boolean> {
    if (!isOtherNationality(rooms, this.store.offer()!.context.nationality)) return of(true);
    return new Observable(answer => {
      void this.alert.showCustomMessageAlert({
        title: '提示',
        message: '当前入住人国籍和查询时选择的国籍不同，前台办理入住时可能会需要补差价',
        noText: '继续支付',
        noCallback: () => answer.next(true),
        okText: '重新预订',
        okCallback: () => void this.searchAgain(),
        backdropDismiss: false,
        closed: () => answer.complete(),
      });
    });
  }

  private async searchAgain(): Promise<void> {
    // Goes back to the hotel search form if the user has come from there. A user who books an old order again
    // has not, so a new search form opens.
    if (this.pageUrl.includes('/hotel/')) await this.router.backToPath('/hotel');
    else await this.router.navigateRoot(`${await firstValueFrom(this.centre.home$)}/hotel`);
  }

  private fingerprint(rooms: IntHotelGuestRooms): OrderFingerprint {
    const { detail, context } = this.store.offer()!;
    return fingerprintOf({ ...context, hotelNameCn: detail.hotelNameCn }, guestsOfRooms(rooms));
  }

  private request({ guests, customField, invoice }: FormBlocks): IntHotelPlaceOrderRequest {
    const { store } = this;
    return placeOrderRequestOf(store.offer()!, {
      isOnBusiness: store.isOnBusiness(),
      rooms: guests.rooms(),
      contact: store.contactForm.getRawValue(),
      specialNotes: store.specialNotes().trim(),
      invoice: invoice?.invoiceInfo(),
      customizeData: customField?.form.getRawValue().customizeData,
    });
  }
}
