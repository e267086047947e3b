import { Component, DestroyRef, computed, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { Observable, Subject, defer, firstValueFrom, of, takeUntil } from 'rxjs';
import { allPass } from '@app/booking/all-pass';
import { injectGapView } from '@app/booking/form-gaps';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { OrderPlacing } from '@app/booking/order-placing.service';
import type { OrderWish } from '@app/booking/order-wish';
import { namesOfOne } from '@app/booking/same-people';
import { organisationTypes } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { ToastService } from '@app/core/feedback/toast.service';
import { type AppError, untoldText } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { travelTypeNotices } from '@app/hotel/booking/fill-order/travel-type-notices';
import { InvoiceInfoComponent } from '@app/invoice/invoice-info/invoice-info.component';
import { ContactFieldsComponent, type ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { CustomizeFieldDataInfoComponent } from '@app/people/fields/customize-field-data-info/customize-field-data-info.component';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import type { PolicyImplementMixed } from '@app/policy/policy-implement';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { INT_HOTEL_ORDER_DATA_KEY } from '@app/shared/format/hotel/int-hotel-filter-options';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';
import { IntHotelSearchService } from '../../search/int-hotel-search.service';
import { PriceTimer } from '../../search/price-timer';
import type { IntHotelPlaceOrderData } from '../../records';
import { IntHotelCheckPolicyComponent } from '../check-policy/int-hotel-check-policy.component';
import { IntHotelFeeDetailComponent } from '../fee-detail/int-hotel-fee-detail.component';
import { IntHotelCustomerListComponent } from '../guests/int-hotel-customer-list.component';
import { IntHotelFrequentTravellersComponent } from '../guests/int-hotel-frequent-travellers.component';
import { IntHotelInfoComponent } from '../hotel-info/int-hotel-info.component';
import { type IntHotelFillOrderPlace, intHotelFillOrderGaps, missingData } from './fill-order-gaps';
import { IntHotelFillOrderService } from './int-hotel-fill-order.service';
import { IntHotelPayingService } from './int-hotel-paying.service';
import { guestsOfRooms, isOtherNationality, placeOrderRequestOf } from './request';
import { totalFeeOf } from './totals';

/** The offer is gone, or has another price by now. */
const offerGone: readonly number[] = [1, 2];

/** The booking of the room abroad that was chosen. */
@Component({
  selector: 'app-int-hotel-fill-order',
  imports: [
    ContactFieldsComponent,
    CustomizeFieldDataInfoComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    IntHotelCheckPolicyComponent,
    IntHotelCustomerListComponent,
    IntHotelFeeDetailComponent,
    IntHotelFrequentTravellersComponent,
    IntHotelInfoComponent,
    InvoiceInfoComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonTextarea,
    SlideCoverComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravelTypeChoiceComponent,
  ],
  providers: [IntHotelFillOrderService, IntHotelPayingService],
  templateUrl: './int-hotel-fill-order.page.html',
  styleUrl: './int-hotel-fill-order.page.scss',
})
export class IntHotelFillOrderPage {
  private readonly order = inject(IntHotelFillOrderService);
  private readonly placing = inject(OrderPlacing);
  private readonly paying = inject(IntHotelPayingService);
  private readonly search = inject(IntHotelSearchService);
  private readonly customData = inject(CustomizeFieldDataService);
  private readonly centre = inject(OrderCentreService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly gaps = injectGapView<IntHotelFillOrderPlace>();
  private readonly left = new Subject<void>();
  private readonly address = this.router.getCurrentUrl();
  private readonly timer = new PriceTimer(
    () => this.tellPriceChange(),
    () => this.router.getCurrentUrl().startsWith(this.address),
  );

  /** Nothing until the device has answered. */
  protected readonly data = signal<Partial<IntHotelPlaceOrderData> | null | undefined>(undefined);
  protected readonly missing = computed(() => missingData(this.data()).join('\n'));
  protected readonly offer = computed(() =>
    this.missing() ? undefined : (this.data() as IntHotelPlaceOrderData),
  );

  protected readonly showTravelType = toSignal(inject(AuthService).checkTypes(organisationTypes));
  protected readonly isOnBusiness = signal(true);
  protected readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  protected readonly policyStatus = signal<Partial<PolicyImplementMixed>>({});
  private readonly serviceFee = signal(0);
  protected readonly realServiceFee = computed(() => (this.isOnBusiness() ? this.serviceFee() : 0));
  protected readonly isPersonalPay = computed(
    () => !(this.isOnBusiness() && this.policyStatus().creditEnableMixed),
  );
  protected readonly customField = computed(() => {
    const field = this.isOnBusiness() ? this.policyStatus().customizeFieldConfig : undefined;
    return field?.useCustomizeField ? field : undefined;
  });
  /** Nobody knows it before the fee has come. */
  protected readonly totalFee = computed(() => {
    const offer = this.offer();
    if (!offer || this.state() !== 'ready') return undefined;
    const { ratePlan, roomData } = offer;
    const { prices = [] } = ratePlan;
    return totalFeeOf({ prices, roomCount: roomData.roomCount, serviceFee: this.realServiceFee() });
  });

  protected readonly contactForm = new FormGroup(contactControls(Validators.required, Validators.email));
  protected readonly specialNotes = signal('');
  protected readonly isShowCost = signal(false);
  protected readonly gap = this.gaps.gap;
  protected readonly notices = travelTypeNotices;
  protected readonly contactRows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请输入姓名' },
    { control: 'mobile', title: '联系电话', placeholder: '请输入联系电话' },
    { control: 'email', title: '邮箱', placeholder: '请输入邮箱' },
  ];

  private readonly employees = viewChild(IntHotelCustomerListComponent);
  private readonly travellers = viewChild(IntHotelFrequentTravellersComponent);
  private readonly customFieldRow = viewChild(CustomizeFieldDataInfoComponent);
  private readonly invoice = viewChild(InvoiceInfoComponent);
  private readonly setups = new Subject<void>();

  constructor() {
    addIcons({ informationCircleOutline });
    injectFormView(this.contactForm);
    inject(DestroyRef).onDestroy(() => this.left.next());
    this.customData.cleanup();
    this.timer.start();
    void this.open();
  }

  protected setup(): void {
    this.setups.next();
    this.state.set('loading');
    this.order
      .setup()
      .pipe(takeUntil(this.setups), takeUntil(this.left))
      .subscribe({
        next: ([policy, serviceFee, user]) => {
          this.policyStatus.set(policy);
          this.serviceFee.set(serviceFee);
          this.customData.initCustomData(policy.customizeFieldConfig);
          if (this.contactForm.pristine) this.contactForm.patchValue(contactOf(user));
          this.state.set('ready');
        },
        error: (error: Error) => {
          this.state.set('failed');
          const text = untoldText(error);
          if (text) void this.toast.showToast(text);
        },
      });
  }

  /** Also for the side that is chosen already: each starts without guests. */
  protected onTravelTypeChange(isOnBusiness: boolean): void {
    this.isOnBusiness.set(isOnBusiness);
    this.employees()?.clear();
    this.travellers()?.clear();
  }

  protected placeOrder(): void {
    this.isShowCost.set(false);
    if (this.state() === 'failed') return this.setup();
    if (this.state() === 'loading') return void this.toast.showToast('正在查询费用，请稍候');
    const questions$ = allPass(
      () => defer(() => of(this.isComplete())),
      () => this.checkNationality(),
    );
    this.placing.attempt(
      questions$,
      {
        segment: 'inthotel-detail',
        message: '订单生成中...',
        send: options => {
          // From here on an alert would only lead away from an order that may exist.
          this.timer.stop();
          return this.order.placeOrder(this.request(), options);
        },
        wish: () => this.wish(),
        paying: this.paying,
        refuse: (refusal, isHere) => this.explain(refusal, isHere),
      },
      this.left,
    );
  }

  /** Back to the rooms, wherever the user is by now; they are asked for anew. */
  protected async onPriceChange(): Promise<void> {
    await this.router.backToPath('int-hotel-detail');
    this.search.emitPriceExpired();
  }

  private async open(): Promise<void> {
    const data = await this.storage.getValue<Partial<IntHotelPlaceOrderData>>(INT_HOTEL_ORDER_DATA_KEY);
    this.isOnBusiness.set(!!data?.context?.isOnBusiness);
    this.data.set(data ?? null);
    if (this.offer()) this.setup();
  }

  private tellPriceChange(): void {
    void this.alert.showAlertWithSingleButton({
      message: '房型价格有变，请返回详情页重新查询',
      backdropDismiss: false,
      okCallback: () => void this.onPriceChange(),
    });
  }

  private explain({ code, message }: AppError, isHere: boolean): void {
    const isGone = isHere && offerGone.includes(code);
    if (!isGone) this.timer.resume();
    void this.alert.showAlertWithSingleButton({
      message: escapeHtml(message),
      backdropDismiss: !isGone,
      okCallback: () => void (isGone && this.onPriceChange()),
    });
  }

  /** Tells what is missing, and leads there; a wrong contact comes first and alone. */
  private isComplete(): boolean {
    if (this.contactForm.invalid) {
      FormUtils.markFormAsTouched(this.contactForm);
      this.gaps.show('contact');
      void this.toast.showToast('请完善联系人');
      return false;
    }
    const isEachRoomTaken = this.rooms().every(room => room.some(Boolean));
    const invoice = this.invoice();
    const missing = {
      guests: !isEachRoomTaken || this.employees()?.isComplete() === false,
      customField: !!this.customFieldRow()?.form.invalid,
      invoice: !!invoice?.needInvoice() && !invoice.invoiceInfo(),
    };
    const place = intHotelFillOrderGaps.firstOf(missing);
    if (!place) return true;
    this.gaps.show(place);
    const texts = intHotelFillOrderGaps.textsOf(missing);
    void this.toast.showToast(texts.map(text => `${text}\n`).join(''));
    return false;
  }

  /** The hotel may ask for more when its guests come from elsewhere. */
  private checkNationality(): Observable<boolean> {
    if (!isOtherNationality(this.rooms(), this.offer()!.context.nationality)) return of(true);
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
    // Below an old order that is booked again there is no hotel home to go back to.
    if (this.address.includes('/hotel/')) await this.router.backToPath('/hotel');
    else await this.router.navigateRoot(`${await firstValueFrom(this.centre.home$)}/hotel`);
  }

  private rooms() {
    return (this.isOnBusiness() ? this.employees() : this.travellers())?.rooms() ?? [];
  }

  private wish(): OrderWish {
    const { detail, context, roomId } = this.offer()!;
    const hotel = {
      hotelNameCn: detail.hotelNameCn,
      roomTypeNameCn: detail.rooms?.find(room => room.roomId === roomId)?.roomNameCn,
      checkInDate: context.checkInDate,
      checkOutDate: context.checkOutDate,
    };
    return { trip: { hotel }, people: guestsOfRooms(this.rooms()).map(namesOfOne) };
  }

  private request() {
    return placeOrderRequestOf(this.offer()!, {
      isOnBusiness: this.isOnBusiness(),
      rooms: this.rooms(),
      contact: this.contactForm.getRawValue(),
      specialNotes: this.specialNotes().trim(),
      invoice: this.invoice()?.invoiceInfo(),
      customizeData: this.customFieldRow()?.form.getRawValue().customizeData,
    });
  }
}
