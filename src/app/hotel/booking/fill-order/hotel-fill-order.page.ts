/*
 * Connects the booking form's template with the services behind it. The store holds what the user
 * enters, while the page keeps only view state, such as the open fee detail and the selected
 * arrival time. A tap on the submit button passes the guest list and the overrun block to the
 * submit service, which reports a section with errors through `invalidSection$`. A lost price
 * arrives as a signal from the price check and ends in `backToRooms`. The services in `providers`
 * are created anew with each page, so no entry carries over to the next booking.
 */
import { Component, effect, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { FormFootDirective } from '@app/booking/form-foot.directive';
import { injectMissingFieldView } from '@app/booking/missing-fields';
import { AlertService } from '@app/core/feedback/alert.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { ContactFieldsComponent, type ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { lastArrivalText } from '@app/shared/format/dates/day-text';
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
import { FillOrderHotelInfoComponent } from '../hotel-info/fill-order-hotel-info.component';
import { HotelPricingService } from '../hotel-pricing.service';
import { HotelOverrunInfoComponent } from '../overrun-info/hotel-overrun-info.component';
import { HotelRoomCountComponent } from '../room-count/hotel-room-count.component';
import type { HotelFillOrderSection } from './fill-order-errors';
import { HotelFillOrderStore } from './hotel-fill-order-store.service';
import { HotelFillOrderService } from './hotel-fill-order.service';
import { HotelSubmitService } from './hotel-submit.service';
import { NewHotelOrderPayment } from './new-hotel-order-payment.service';
import { HotelPriceCheckService } from './hotel-price-check.service';
import { travelTypeNotices } from './travel-type-notices';

/** The booking form of the chosen room. */
@Component({
  selector: 'app-hotel-fill-order',
  imports: [
    ChoiceRowComponent,
    CommonInputRowComponent,
    ContactFieldsComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    FillOrderHotelInfoComponent,
    FormFootDirective,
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
  providers: [
    HotelFillOrderStore,
    HotelFillOrderService,
    HotelSubmitService,
    NewHotelOrderPayment,
    HotelPriceCheckService,
    HotelPricingService,
  ],
  templateUrl: './hotel-fill-order.page.html',
  styleUrl: './hotel-fill-order.page.scss',
})
export class HotelFillOrderPage {
  protected readonly store = inject(HotelFillOrderStore);
  private readonly submit = inject(HotelSubmitService);
  private readonly search = inject(HotelSearchService);
  private readonly price = inject(HotelPriceCheckService);
  private readonly pricing = inject(HotelPricingService);
  private readonly alert = inject(AlertService);
  private readonly windows = inject(PopWindowService);
  private readonly router = inject(RouterService);
  private readonly gaps = injectMissingFieldView<HotelFillOrderSection>();

  /** The time that is selected when the arrival time sheet opens. */
  private arrivalTimeIndex = 0;
  protected readonly isShowDetail = signal(false);
  protected readonly invalidSection = this.gaps.invalidSection;
  protected readonly notices = travelTypeNotices;
  protected readonly lastArrivalText = lastArrivalText;
  protected readonly contactRows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请填写联系人姓名' },
    { control: 'mobile', title: '联系手机', placeholder: '请填写手机号码' },
    { control: 'email', title: '联系邮箱', placeholder: '请输入邮箱' },
  ];

  /**
   * Ionic keeps this page alive beneath the pages opened above it, so its effects can run while it
   * is hidden. The effect for lost rooms needs this check for that reason.
   */
  private readonly isPageActive = injectIsPageActive();
  /**
   * Reading this throws until the view has been created, so use it in handlers such as `done`, not
   * in the constructor.
   */
  private readonly guestList = viewChild.required(HotelCustomerListComponent);
  /**
   * Undefined while the template doesn't render the block, and `done` passes that on as it is.
   */
  private readonly overrun = viewChild(HotelOverrunInfoComponent);
  /**
   * The element with this template reference, not the field's definition, which is
   * `store.customField`.
   */
  private readonly customField = viewChild('customField');

  /**
   * The effects, `takeUntilDestroyed` and the inject helpers need an injection context, so they
   * must be set up here and not in a later callback.
   */
  constructor() {
    addIcons({ informationCircleOutline });
    injectFormView(this.store.contactForm);
    // The organisation's own field shows from the start that it is required.
    effect(() => {
      // The effect depends on the view child, so it runs again when the field appears, for example
      // once the policy has loaded. A plain call in the constructor would come before the field
      // exists.
      if (this.customField()) FormUtils.markFormAsTouched(this.store.customForm);
    });
    this.submit.invalidSection$.pipe(takeUntilDestroyed()).subscribe(section => this.gaps.show(section));
    // Says that the chosen rooms are no longer available. The button of this dialog goes back one
    // page, to the room list. So the dialog waits until the user has closed the pages above this form.
    effect(() => {
      // With no message the effect depends on the message alone. Once there is one, it also
      // depends on whether the page is active, so a message that arrives under another page is
      // kept and shown later.
      const message = this.price.unavailableMessage();
      if (message === undefined || !this.isPageActive()) return;
      // Cleared before the dialog opens, so that returning to this page doesn't show it twice. It
      // also lets the same text count as a change next time, because setting a signal to an equal
      // value notifies nobody.
      this.price.unavailableMessage.set(undefined);
      this.pricing.showErrorModal(message, () => void this.backToRooms());
    });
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
    // Without data the sheet was closed with no choice, and the earlier time stays. The test is on
    // the object and not on the index, so the first entry, `{ selectedIndex: 0 }`, is a valid
    // choice.
    if (!data) return;
    // The index and the stored text must change together, or the sheet would open on another time
    // than the one booked. Before the first choice the index is 0 but the store's time is
    // undefined, so the order carries no time that the user hasn't confirmed.
    this.arrivalTimeIndex = data.selectedIndex;
    this.store.latestArrivalTime.set(HotelArrivalTimes[data.selectedIndex]);
  }

  protected showAgreement(): void {
    void this.alert.showAlertWithSingleButton({
      title: '个人信息授权协议',
      message: HotelPersonalInfoAgreement,
      cssClass: 'mvr-alert-start',
    });
  }

  protected done(): void {
    this.isShowDetail.set(false);
    // Passes the components themselves and not a copy of the guests, so the submit service can run
    // their checks and read their current values.
    this.submit.done({ list: this.guestList(), overrun: this.overrun() });
  }

  protected async backToRooms(): Promise<void> {
    // The event goes out only after the navigation has finished. If `back` rejects, the event
    // isn't sent.
    await this.router.back();
    this.search.emitPriceExpired();
  }
}
