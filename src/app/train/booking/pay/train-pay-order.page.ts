/*
 * Turns the signals of the payment service into what the pay page shows: the label of the button,
 * an icon with a heading, and the amount. The component provides the service, so its state lives
 * as long as the page and is cleaned up with it. Entering the page loads the order, and leaving it
 * is decided by the service.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { UnpaidOrderLeaveService } from '@app/payment/unpaid-order-leave.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { yuanText } from '@app/shared/format/money';
import { PhrasesPipe } from '@app/shared/format/pipes/phrases.pipe';
import { ResetTimePipe } from '@app/shared/format/pipes/reset-time.pipe';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainOrderRouteInfoComponent } from '../../orders/route-info/train-order-route-info.component';
import { isStanding } from '../../orders/ticket-row/standing';
import { TrainTicketRowComponent } from '../../orders/ticket-row/train-ticket-row.component';
import { TrainPayOrderService } from './train-pay-order.service';

/** The pay page of a train order. The railways hold the seats until the time to pay is up. */
@Component({
  selector: 'app-train-pay-order',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    PhrasesPipe,
    ResetTimePipe,
    ThrottleClickDirective,
    TitleBarComponent,
    TrainOrderRouteInfoComponent,
    TrainTicketRowComponent,
  ],
  templateUrl: './train-pay-order.page.html',
  styleUrl: './train-pay-order.page.scss',
  providers: [TrainPayOrderService, UnpaidOrderLeaveService],
})
export class TrainPayOrderPage {
  protected readonly payment = inject(TrainPayOrderService);

  protected readonly label = computed(() => {
    if (this.payment.isPaid()) return '查看详情';
    if (this.payment.canAutoChange()) return '确认改签';
    if (!this.payment.canBePaid()) return '查看详情';
    // A free change gets here only if its pay mode isn't the personal one, since canAutoChange has
    // caught that case.
    return this.payment.isFreeChange() ? '确认改签' : '确认支付';
  });

  /** Message about the seats. Before paying, the user must see if a ticket has no seat. */
  private readonly seatsMessage = computed(() => {
    // A computed signal runs only when it is read. state reads this one only if the order can be
    // paid, so the assertion relies on a loaded order.
    const { passengers = [], route } = this.payment.order()!;
    const standing = passengers.filter(passenger => isStanding(passenger, route?.seatType)).length;
    if (!standing) return '占座成功';
    // With three passengers, one standing gives the first text and three standing give the second.
    return standing < passengers.length ? '部分车票无座' : '已订到无座票';
  });

  /** Whether the order can be paid, as an icon and the heading beside it. */
  protected readonly state = computed(() => {
    const { payment } = this;
    const success = 'train/success-blue.png';
    // This check must come first: a paid order with no time left would otherwise be shown as
    // cancelled.
    if (payment.isPaid()) return { icon: success, text: '订单已支付' };
    if (payment.canBePaid())
      return { icon: success, text: this.seatsMessage() + (payment.isFreeChange() ? '' : '，请确认支付') };
    return payment.time.toPay() > 0
      ? { icon: 'hotel/pay-wait.svg', text: '暂不能支付，请查看订单状态' }
      : { icon: 'hotel/pay-failure.svg', text: '已超出订单支付时间，订单已取消' };
  });

  protected readonly amount = computed(() => {
    // The amount is negative if money goes back to the payer. For -20, the sign is dropped and the
    // text for 20 follows 退.
    const amount = this.payment.amount();
    return amount < 0 ? `退 ${yuanText(-amount)}` : yuanText(amount);
  });

  /**
   * Ionic keeps a page alive below the pages opened from it and calls this at each return, so the
   * order is loaded again then.
   */
  ionViewWillEnter(): void {
    this.payment.willEnter();
  }

  leaveConfirm(): boolean {
    return this.payment.leaveConfirm();
  }
}
