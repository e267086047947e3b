/*
 * Shows one unpaid flight order and hands the user's actions on to services. The page keeps no
 * copy of the order: it reads the signal of the pay service, so a reload or a payment check there
 * changes the view as well. The pay service, the fare check and the leave service come from the
 * component's own providers and live only as long as this page instance. Loading starts when Ionic
 * enters the page, and until it has finished the order is undefined.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { UnpaidOrderLeaveService } from '@app/payment/unpaid-order-leave.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { BudgetNamePipe } from '@app/shared/format/pipes/budget-name.pipe';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { FlightOrderFeeDetailComponent } from '../../shared/fee-panel/flight-order-fee-detail.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { OrderFlightPreviewComponent } from '../../shared/flight-view/order-flight-preview.component';
import { FlightOrderRouteBriefComponent } from '../../shared/order-summary/flight-order-route-brief.component';
import { OrderPassengerListComponent } from './order-passenger-list.component';
import { CustomWxOpenSubscribeComponent } from '../subscription/custom-wx-open-subscribe.component';
import { SaveSubscribedScenesService } from '../subscription/save-subscribed-scenes.service';
import { FlightPayVariant } from './flight-pay-variant';
import { FlightPayOrderService } from './flight-pay-order.service';
import { FlightPrepayValidationService } from './flight-prepay-validation.service';

/** The pay page of an unpaid order, for corporate and government users. */
@Component({
  selector: 'app-flight-pay-order',
  imports: [
    AsyncPipe,
    BankCnNamePipe,
    BudgetNamePipe,
    CustomWxOpenSubscribeComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    FlightOrderFeeDetailComponent,
    FlightOrderRouteBriefComponent,
    IonButton,
    IonContent,
    IonFooter,
    OrderPassengerListComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TripsTitleComponent,
  ],
  templateUrl: './flight-pay-order.page.html',
  styleUrl: './flight-pay-order.page.scss',
  providers: [FlightPayOrderService, FlightPrepayValidationService, UnpaidOrderLeaveService],
})
export class FlightPayOrderPage {
  /**
   * Comes from the providers above, so a second pay page gets its own service with its own order
   * and payment state.
   */
  protected readonly payment = inject(FlightPayOrderService);
  protected readonly payVariant = inject(FlightPayVariant);
  private readonly windows = inject(PopWindowService);
  private readonly notices = inject(SaveSubscribedScenesService);

  /**
   * The same signal as in the service, not a snapshot, so the page must not write to it.
   */
  protected readonly order = this.payment.order.value;
  protected readonly isShowFeeDetails = signal(false);
  /**
   * Most pay pages have the title "订单支付". Only those that show the official cards of government passengers
   * (`showsIdentity`) have the cities of this flight as their title.
   */
  protected readonly trip = computed(() =>
    this.payVariant.showsIdentity ? this.order()?.routes[0]?.segments[0] : undefined,
  );

  /**
   * Ionic can keep a page alive below others, so the constructor runs once, but this hook runs at
   * each entry. Loading here renews an order that may have changed meanwhile.
   */
  ionViewWillEnter(): void {
    this.payment.order.load();
  }

  leaveConfirm(): boolean {
    return this.payment.leaveConfirm();
  }

  /**
   * Before the order has loaded, `flights` is undefined.
   */
  protected showOrderFlight(): void {
    void this.windows.show({
      component: OrderFlightPreviewComponent,
      componentProps: { flights: this.order()?.routes },
    });
  }

  /**
   * The order must have loaded before this is called, because its id is read without a check.
   */
  protected saveSubscribedScenesForBooking(scenes: string[]): void {
    this.notices.saveSubscribedScenesForBooking({ orderId: this.order()!.id, scenes }).subscribe();
  }
}
