/*
 * Renders the state that OperationSuccessService holds in signals and hands the user's taps back
 * to it. The constructor starts the loading; the card then follows the outcome signal, whose flags
 * decide which extra lines appear: the amount with a countdown, the tips, or the button for
 * check-in help. The services in the providers list are created anew for each opened page, so one
 * result never carries over to the next.
 */
import { Component, computed, inject } from '@angular/core';
import type { UrlTree } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { TravelType } from '@app/core/constants';
import { OutcomeLeaveService } from '@app/payment/outcome/outcome-leave.service';
import { PaymentWaitService } from '@app/payment/outcome/payment-wait.service';
import { OutcomeCardComponent } from '@app/payment/outcome/outcome-card.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PlainYuanPipe, YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { CountDownTextComponent } from '@app/shared/ui/count-down-text/count-down-text.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightPayVariant } from '../pay/flight-pay-variant';
import { OperationSuccessService } from './operation-success.service';

/** Shows the result of a payment, a change, a refund or a check-in. */
@Component({
  selector: 'app-operation-success',
  imports: [
    CountDownTextComponent,
    CustomBackButtonComponent,
    IonContent,
    OutcomeCardComponent,
    PlainYuanPipe,
    ThrottleClickDirective,
    TitleBarComponent,
    YuanPipe,
  ],
  template: `
    <ion-header [barTitle]="result.outcome().title">
      <app-custom-back-button backColor="dark" [defaultBack]="false" (backClick)="result.goToHomePage()" />
    </ion-header>
    <ion-content>
      <app-outcome-card
        [outcome]="result.outcome()"
        [orderText]="result.outcome().needsPayment ? '查看并支付' : '查看订单'"
        (home)="result.goToHomePage()"
        (order)="result.goToOrderDetail()"
      >
        @if (savings(); as amount) {
          <p aboveMessage class="savings">协议价已优惠{{ amount | plainYuan }}元，因私出行也可享受协议价哦</p>
        }
        @if (result.outcome().needsPayment) {
          <p>
            @if (hasDeadline()) {
              请在<app-count-down-text [restTime]="result.restPayTime()" (end)="result.payTimeUp()" />内支付
            } @else {
              请尽快支付
            }
            <strong>{{ result.order()?.paymentAmount | yuan }}</strong>
          </p>
        }
        @if (result.outcome().tips; as tips) {
          <p>{{ tips }}</p>
        }
        @if (result.canHelpNetCheckIn()) {
          <button type="button" class="mvr-plain-button" (throttleClick)="result.netCheckin()">
            代办值机
          </button>
        }
      </app-outcome-card>
    </ion-content>
  `,
  styles: `
    strong {
      color: var(--mvr-price-text);
    }
    .savings {
      color: var(--mvr-price-text);
    }
    button {
      margin-top: 8px;
      padding: 0 16px;
      color: var(--mvr-primary-text);
      font-size: 15px;
    }
  `,
  providers: [OperationSuccessService, OutcomeLeaveService, PaymentWaitService],
})
export class OperationSuccessPage {
  protected readonly result = inject(OperationSuccessService);
  /**
   * Comes from the variant of the payment pages and is read once, as it doesn't change while the
   * page is open.
   */
  private readonly showsSavings = inject(FlightPayVariant).showsSavings;

  protected readonly savings = computed(() => {
    const order = this.result.order();
    return this.showsSavings && order?.travelType === TravelType.OnBusiness && order.savingAmount;
  });

  /**
   * Tells a real countdown from the two special values of restPayTime: 900 gives true, while 0
   * (not known yet, or failed to load) and Infinity (no deadline) give false. The template then
   * asks the user to pay soon, without a time.
   */
  protected readonly hasDeadline = computed(() => {
    const seconds = this.result.restPayTime();
    return seconds > 0 && Number.isFinite(seconds);
  });

  /**
   * Nothing waits for setup(), so the page first renders with the unconfirmed outcome.
   */
  constructor() {
    void this.result.setup();
  }

  /**
   * A UrlTree as the answer makes the router redirect there instead of just staying or leaving.
   */
  leaveConfirm(): boolean | UrlTree {
    return this.result.leaveConfirm();
  }
}
