/*
 * Starts loading the booking form as soon as the page is created and, on submit, gathers the
 * values of the child components into one object. The loaded search context decides whether the
 * page books a train or changes tickets, and thereby whether `TrainSubmitService` or
 * `TrainTicketChangeService` handles the costs and the submit. The page owns the subscription that
 * `setup` returns: ending it stops the loading and emits `destroyed$`, which is also handed to the
 * order. The services under `providers` are created for each page, and the child components share
 * them.
 */
import { Component, DestroyRef, computed, effect, inject, signal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { FormFootDirective } from '@app/booking/form-foot.directive';
import { injectMissingFieldView } from '@app/booking/missing-fields';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { InvoiceInfoComponent } from '@app/invoice/invoice-info/invoice-info.component';
import { CustomizeFieldDataInfoComponent } from '@app/people/fields/customize-field-data-info/customize-field-data-info.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { TrainStopQuery } from '@app/shared/format/train-booking-helper';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { FeeDetailComponent } from '@app/shared/ui/fee-detail/fee-detail.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { TrainRouteInfoComponent } from '../../orders/route-info/train-route-info.component';
import { TrainOperationConfirmComponent } from '../../orders/operation-confirm/train-operation-comfirm.component';
import { TrainContactComponent } from '../contact/train-contact.component';
import { TrainFillOrderFeeService } from '../fees/train-fill-order-fee.service';
import { TrainInsuranceSelectionService } from '../insurances/train-insurance-selection.service';
import { TrainInsurancesComponent } from '../insurances/train-insurances.component';
import { ChangePassengersComponent } from '../passengers/change-passengers.component';
import { TrainPassengersComponent } from '../passengers/train-passengers.component';
import { TrainPlaceOrderService } from '../placing/train-place-order.service';
import { TrainSeatComponent } from '../seats/train-seat.component';
import { TrainTravelTypeService } from '../train-travel-type.service';
import { canChooseSeats } from './booking-request';
import type { FillOrderSection } from './fill-order-check';
import { RailAccountRowComponent } from './rail-account-row.component';
import { TrainTicketChangeService } from './train-ticket-change.service';
import { TrainFillOrderService } from './train-fill-order.service';
import { TrainSubmitService } from './train-submit.service';

/**
 * Only the business list warns that the total may change, which fits the service fee: it is 0 for
 * private trips.
 */
const consequences = {
  OnBusiness: [
    '已填写的内容可能会被清空',
    '乘车人不可选择我的常用旅客',
    '支付方式根据系统配置',
    '可能因为收取系统使用费导致总价格略有变动',
  ],
  OnPrivate: ['已填写的内容可能会被清空', '乘车人为我的常用旅客', '支付方式为个人支付'],
};

/** The form for booking the chosen train, or for changing the tickets of an order to this train. */
@Component({
  selector: 'app-train-fill-order',
  imports: [
    ChangePassengersComponent,
    CustomBackButtonComponent,
    CustomizeFieldDataInfoComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    FormFootDirective,
    InvoiceInfoComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    RailAccountRowComponent,
    ThrottleClickDirective,
    TrainContactComponent,
    TrainInsurancesComponent,
    TrainOperationConfirmComponent,
    TrainPassengersComponent,
    TrainRouteInfoComponent,
    TrainSeatComponent,
    TravelTypeChoiceComponent,
    TripsTitleComponent,
    YuanPipe,
  ],
  templateUrl: './train-fill-order.page.html',
  styleUrl: './train-fill-order.page.scss',
  providers: [
    TrainTicketChangeService,
    TrainFillOrderFeeService,
    TrainFillOrderService,
    TrainInsuranceSelectionService,
    TrainPlaceOrderService,
    TrainSubmitService,
    TrainTravelTypeService,
  ],
})
export class TrainFillOrderPage {
  protected readonly bookingForm = inject(TrainFillOrderService);
  protected readonly travelType = inject(TrainTravelTypeService);
  protected readonly submission = inject(TrainSubmitService);
  protected readonly change = inject(TrainTicketChangeService);
  private readonly windows = inject(PopWindowService);
  private readonly router = inject(RouterService);

  /**
   * These four are undefined while the template doesn't render their component, so each reader
   * needs a fallback; `prepareOrder` chooses one for every section.
   */
  private readonly contact = viewChild(TrainContactComponent);
  private readonly customField = viewChild(CustomizeFieldDataInfoComponent);
  private readonly invoice = viewChild(InvoiceInfoComponent);
  private readonly account = viewChild(RailAccountRowComponent);

  private readonly gaps = injectMissingFieldView<FillOrderSection>();
  protected readonly invalidSection = this.gaps.invalidSection;
  protected readonly consequences = consequences;
  protected readonly isFeeShown = signal(false);
  /**
   * False until the search context has arrived, so no seat choice is offered for an unknown train.
   */
  protected readonly canChooseSeats = computed(() => {
    const context = this.bookingForm.searchContext();
    return !!context && canChooseSeats(context);
  });
  /**
   * Both services offer `feeDetails`, so `showFeeDetail` needn't know whether this is a booking or
   * a ticket change.
   */
  protected readonly costs = computed(() =>
    this.bookingForm.isChangeOrder() ? this.change : this.submission,
  );

  /**
   * Must stay below `bookingForm`, because field initialisers run from top to bottom and this one
   * already calls it.
   */
  private formSubscription = this.bookingForm.setup();

  constructor() {
    // The callback reads the field only on destruction, so it ends the subscription that `retry`
    // has put there, not just the first one.
    inject(DestroyRef).onDestroy(() => this.formSubscription.unsubscribe());
    // `checkInput` reports at most one section for each tap, the first incomplete one.
    this.submission.invalidSection$.pipe(takeUntilDestroyed()).subscribe(section => this.gaps.show(section));
    // Clear the chosen seats when the passengers change: the seats were meant for the previous passengers.
    effect(() => {
      // This read is what ties the effect to the passengers. Without it the effect would run once,
      // at the start, and never clear the seats again.
      this.submission.people();
      untracked(() => this.submission.seats.set([]));
    });
  }

  /**
   * Loads everything again; `setup` itself resets `hasFailed`. The new subscription has to replace
   * the one in the field, or the page couldn't end it on destruction.
   */
  protected retry(): void {
    this.formSubscription = this.bookingForm.setup();
  }

  /**
   * Drops what was entered for the other kind of trip. The booking form clears the passengers, and
   * when these change, the effect in the constructor clears the seats, too.
   */
  protected changeTravelType(isOnBusiness: boolean): void {
    this.invoice()?.clearInvoice();
    this.bookingForm.changeTravelType(isOnBusiness);
  }

  /**
   * Collects the form values at the moment of the tap. A ticket change uses none of them, so it
   * branches off before the child components are read.
   */
  protected prepareOrder(): void {
    if (this.bookingForm.isChangeOrder()) return this.change.prepareOrder();
    const [contact, field] = [this.contact(), this.customField()];
    // While no invoice section is due, `invoice` stays undefined. `needInvoice` is then false, and
    // validation doesn't ask for invoice data.
    const invoice = this.submission.showInvoice() ? this.invoice() : undefined;
    // The fallbacks differ on purpose: without a contact section the contact counts as invalid and
    // the order stops, whereas a form without custom fields counts as valid and sends no
    // `customizeData`. The user name is empty if the account row shows no account, for example
    // while it is still loading.
    this.submission.prepareOrder({
      contact: contact?.getContactInfo() ?? { name: '' },
      isContactValid: !!contact?.form.valid,
      customizeData: field?.form.getRawValue().customizeData,
      isFieldValid: !field || field.form.valid,
      needInvoice: !!invoice?.needInvoice(),
      invoice: invoice?.invoiceInfo(),
      loginUsername: this.account()?.account()?.loginUsername ?? '',
    });
  }

  protected async showFeeDetail(): Promise<void> {
    // The flag keeps further taps from opening a second window until `show` has finished.
    if (this.isFeeShown()) return;
    this.isFeeShown.set(true);
    // `feeDetails()` is read once here, so the window gets the rows as they are at the tap.
    await this.windows.show(
      { component: FeeDetailComponent, componentProps: { details: [this.costs().feeDetails()] } },
      false,
    );
    this.isFeeShown.set(false);
  }

  protected showStopList(queryParams: TrainStopQuery): void {
    void this.router.pushBeside('train-stops', { queryParams });
  }

  protected showNotice(): void {
    void this.router.push('notice');
  }
}
