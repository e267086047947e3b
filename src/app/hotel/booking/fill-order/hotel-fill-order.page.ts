import { Component, DestroyRef, computed, effect, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { Subject, defer, of } from 'rxjs';
import { injectGapView } from '@app/booking/form-gaps';
import { OrderPlacing } from '@app/booking/order-placing.service';
import { namesOfOne } from '@app/booking/same-people';
import { organisationTypes } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsHere } from '@app/core/navigation/watch-place';
import { AuthService } from '@app/core/session/auth.service';
import { ChosenInvoice } from '@app/invoice/chosen-invoice';
import { ContactFieldsComponent, type ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { contactControls, contactOf } from '@app/people/contact-fields/contact-form';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';
import { HotelArrivalTimes, HotelPersonalInfoAgreement } from '../../hotel-constants';
import { HotelSearchService } from '../../search/hotel-search.service';
import { HotelLatestArrivalTimeModalComponent } from '../arrival-time/hotel-latest-arrival-time-modal.component';
import { HotelFeeDetailComponent } from '../fee-detail/hotel-fee-detail.component';
import { HotelCustomerListComponent } from '../guest-list/hotel-customer-list.component';
import { guestsOf } from '../guest-slots';
import { HotelEmployeeMultipleService } from '../guests/hotel-employee-multiple.service';
import { FillOrderHotelInfoComponent } from '../hotel-info/fill-order-hotel-info.component';
import { HotelOrderHttpService } from '../../hotel-order-http.service';
import { HotelPlaceOrderUtils } from '../hotel-place-order-utils';
import { HotelPricingService } from '../hotel-pricing.service';
import type { HotelPlaceOrderRequest } from '../../order-records';
import { HotelOverrunInfoComponent } from '../overrun-info/hotel-overrun-info.component';
import { HotelRoomCountComponent } from '../room-count/hotel-room-count.component';
import { lowestRoomCount } from '../room-count/room-counts';
import { feesFor, singleRoomFeeOf, totalFeeOf } from '../totals';
import { type HotelFillOrderPlace, hotelFillOrderGaps } from './fill-order-gaps';
import { HotelFillOrderService } from './hotel-fill-order.service';
import { HotelPayingService } from './hotel-paying.service';
import { HotelPriceCheckService } from './hotel-price-check.service';
import { travelTypeNotices } from './travel-type-notices';

const noPolicy = {};
const priceGone = 1;

/** The booking of the room that was chosen. */
@Component({
  selector: 'app-hotel-fill-order',
  imports: [
    ChoiceRowComponent,
    CommonInputRowComponent,
    ContactFieldsComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    FillOrderHotelInfoComponent,
    HotelCustomerListComponent,
    HotelFeeDetailComponent,
    HotelOverrunInfoComponent,
    HotelRoomCountComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    ReactiveFormsModule,
    SlideCoverComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravelTypeChoiceComponent,
  ],
  providers: [HotelFillOrderService, HotelPayingService, HotelPriceCheckService, HotelPricingService],
  templateUrl: './hotel-fill-order.page.html',
  styleUrl: './hotel-fill-order.page.scss',
})
export class HotelFillOrderPage {
  private readonly order = inject(HotelFillOrderService);
  private readonly http = inject(HotelOrderHttpService);
  private readonly search = inject(HotelSearchService);
  private readonly price = inject(HotelPriceCheckService);
  private readonly pricing = inject(HotelPricingService);
  private readonly placing = inject(OrderPlacing);
  private readonly paying = inject(HotelPayingService);
  private readonly employees = inject(HotelEmployeeMultipleService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly windows = inject(PopWindowService);
  private readonly router = inject(RouterService);
  private readonly gaps = injectGapView<HotelFillOrderPlace>();
  protected readonly invoice = new ChosenInvoice();
  private readonly left = new Subject<void>();

  /** Taken once: the next search in another tab is none of this booking's business. */
  protected readonly context = this.search.searchContext;
  protected readonly ratePlan = this.context.room && this.context.ratePlan;
  protected readonly prices = this.ratePlan?.dayPrices ?? [];
  protected readonly singleRoomFee = singleRoomFeeOf(this.prices);

  private readonly isOfOrganisation = toSignal(inject(AuthService).checkTypes(organisationTypes));
  private readonly hasApplication = toSignal(this.order.useExternalApproval, { initialValue: false });
  protected readonly isOnBusiness = signal(!!this.context.isOnBusiness);
  /** A private booking has nothing to do with the application behind the login. */
  protected readonly useExternalParams = computed(() => this.hasApplication() && this.isOnBusiness());
  /** Whoever has searched privately may change their mind, and change it back. */
  protected readonly showTravelType = computed(
    () => !(this.hasApplication() && this.context.isOnBusiness) && !!this.isOfOrganisation(),
  );
  protected readonly roomCount = signal(this.ratePlan ? lowestRoomCount(this.ratePlan) : 1);

  protected readonly state = signal<'loading' | 'ready' | 'failed'>('loading');
  protected readonly policy = computed(() => (this.isOnBusiness() ? this.order.corpHotelPolicy() : noPolicy));
  protected readonly customField = computed(() => {
    const field = this.isOnBusiness() ? this.order.corpHotelPolicy().customizeFieldConfig : undefined;
    return field?.useCustomizeField ? field : undefined;
  });
  protected readonly isOnCredit = computed(
    () => this.isOnBusiness() && !!this.order.corpHotelPolicy().creditEnableMixed,
  );

  protected readonly fees = computed(() =>
    feesFor(this.isOnBusiness(), this.ratePlan ?? {}, {
      serviceFee: this.order.serviceFee(),
      trusteeFeeInfo: this.order.trusteeFeeInfo(),
    }),
  );
  /** On business nobody knows it before the fees have come. */
  protected readonly totalFee = computed(() =>
    this.isOnBusiness() && this.state() !== 'ready'
      ? undefined
      : totalFeeOf({ prices: this.prices, roomCount: this.roomCount(), ...this.fees() }),
  );

  /** Where the sheet opens; nothing is sent before the user has chosen there. */
  private arrivalTimeIndex = 0;
  protected readonly latestArrivalTime = signal<string | undefined>(undefined);
  protected readonly contactForm = new FormGroup(contactControls());
  protected readonly specialNotes = new FormControl('', { nonNullable: true });
  protected readonly customForm = new FormGroup({
    customizeData: new FormControl('', {
      nonNullable: true,
      validators: ({ value }) =>
        this.customField()?.customizeFieldRequired && !value.trim() ? { required: true } : null,
    }),
  });
  protected readonly isShowDetail = signal(false);
  protected readonly gap = this.gaps.gap;
  protected readonly notices = travelTypeNotices;
  protected readonly contactRows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请填写联系人姓名' },
    { control: 'mobile', title: '联系手机', placeholder: '请填写手机号码' },
    { control: 'email', title: '联系邮箱', placeholder: '请输入邮箱' },
  ];

  private readonly isHere = injectIsHere();
  private readonly guestList = viewChild(HotelCustomerListComponent);
  private readonly overrun = viewChild(HotelOverrunInfoComponent);

  constructor() {
    addIcons({ informationCircleOutline });
    injectFormView(this.contactForm);
    inject(DestroyRef).onDestroy(() => this.left.next());
    this.order
      .getReady()
      .pipe(takeUntilDestroyed())
      .subscribe(({ result, msg }) => {
        if (result) this.begin();
        else if (msg) void this.toast.showToast(msg);
        this.state.set(result ? 'ready' : 'failed');
      });
    // The window leads back one page, so it waits until this one is on top.
    effect(() => {
      const message = this.price.lost();
      if (message === undefined || !this.isHere()) return;
      this.price.lost.set(undefined);
      this.pricing.showErrorModal(message, () => void this.backToRooms());
    });
    if (this.ratePlan) this.setup();
  }

  protected setup(): void {
    this.state.set('loading');
    this.order.setup();
    if (!this.price.pricingResultId() && !this.price.isChecking()) this.checkPrice();
  }

  protected setRoomCount(count: number): void {
    this.roomCount.set(count);
    this.checkPrice();
  }

  protected switchTravelType(isOnBusiness: boolean): void {
    this.isOnBusiness.set(isOnBusiness);
    this.search.updateTravelType(isOnBusiness);
    this.setRoomCount(lowestRoomCount(this.ratePlan!));
  }

  protected async chooseArrivalTime(): Promise<void> {
    const { data } = await this.windows.show<{ selectedIndex: number }>(
      {
        component: HotelLatestArrivalTimeModalComponent,
        componentProps: { selectedIndex: this.arrivalTimeIndex },
        cssClass: 'hotel-latest-arrival-time-modal',
      },
      false,
    );
    if (!data) return;
    this.arrivalTimeIndex = data.selectedIndex;
    this.latestArrivalTime.set(HotelArrivalTimes[data.selectedIndex]);
  }

  protected showAgreement(): void {
    void this.alert.showAlertWithSingleButton({
      title: '个人信息授权协议',
      message: HotelPersonalInfoAgreement,
    });
  }

  protected done(): void {
    this.isShowDetail.set(false);
    const { hotel, room, searchParams } = this.context;
    const trip = {
      hotel: { ...searchParams, hotelNameCn: hotel?.hotelName, roomTypeNameCn: room?.roomName },
    };
    const people = guestsOf(this.guestList()!.customerList()).map(namesOfOne);
    this.placing.attempt(
      defer(() => of(this.checkCanBook())),
      {
        segment: 'hotel-detail',
        message: '正在下单',
        send: options => this.http.placeOrder(this.prepareParams(), undefined, options),
        wish: () => ({ trip, people }),
        paying: this.paying,
        refuse: ({ code, message }, isHere) => {
          if (code === priceGone && isHere) this.price.lost.set(message);
          else void this.toast.showToast(message, true);
        },
      },
      this.left,
    );
  }

  protected async backToRooms(): Promise<void> {
    await this.router.back();
    this.search.emitPriceExpired();
  }

  private begin(): void {
    this.employees.corpHotelPolicy = this.order.corpHotelPolicy();
    if (this.contactForm.pristine) this.contactForm.patchValue(contactOf(this.order.user()));
  }

  private checkPrice(): void {
    this.price.check(this.context, this.roomCount());
  }

  /** Tells all that is missing at once. What is still being checked is waited for, and only asked again if it failed. */
  private checkCanBook(): boolean {
    // Whether it is required may have changed since it was typed.
    this.customForm.controls.customizeData.updateValueAndValidity();
    const breach = this.overrun()?.checkOverrunValid();
    const missing = {
      guests: !this.guestList()!.checkCustomers().complete,
      reason: breach === '请选择超标原因',
      forbidden: breach === '超标禁止下单',
      customField: this.customForm.invalid,
      contact: this.contactForm.invalid,
    };
    const gaps = hotelFillOrderGaps(this.customField()?.customizeFieldName);
    const message = gaps.textsOf(missing).join('；');
    const place = gaps.firstOf(missing);
    if (place) this.gaps.show(place);
    for (const form of [this.contactForm, this.customForm]) FormUtils.markFormAsTouched(form);
    if (!this.price.pricingResultId() && !this.price.isChecking()) this.checkPrice();
    const isChecked = this.overrun()?.isChecked() ?? true;
    if (!isChecked) this.overrun()?.checkAgain();
    if (message) void this.toast.showToast(message, true);
    else if (!this.price.pricingResultId()) void this.toast.showToast('正在查询价格，请稍候');
    else if (!isChecked) void this.toast.showToast('正在核对差旅标准，请稍候');
    return !message && !!this.price.pricingResultId() && isChecked;
  }

  private prepareParams(): HotelPlaceOrderRequest {
    const isOnBusiness = this.isOnBusiness();
    const invoice = this.isOnCredit() ? undefined : this.invoice.invoice();
    const customizeData = this.customField() && this.customForm.getRawValue().customizeData.trim();
    return {
      ...HotelPlaceOrderUtils.preparePlaceOrderRequest(
        this.price.pricingResultId()!,
        this.contactForm.getRawValue(),
        { ...this.context, isOnBusiness },
        isOnBusiness ? this.overrun()!.getCustomers() : this.guestList()!.customerList(),
        this.latestArrivalTime(),
        this.specialNotes.value,
      ),
      needInvoice: !!invoice,
      ...(invoice && { invoice: { ...invoice } }),
      ...(customizeData && { customizeData }),
    };
  }
}
