/*
 * Draws the buttons that the flags allow and reports each press to the parent as a name; it
 * carries out no action itself. An invalid price replaces the whole set with a new search and the
 * way home, whatever the flags say. The countdown sits inside the payment button and reports its
 * end through a separate output, so that the parent can tell a press from a deadline that has
 * passed.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CountDownTextComponent } from '@app/shared/ui/count-down-text/count-down-text.component';
import type { OrderFlags } from './allowed-actions';

/**
 * The names that `tap` emits. The order page maps each of them to an action, so a new name needs
 * an entry there as well.
 */
export type OrderButton = 'cancel' | 'pay' | 'return' | 'change' | 'checkIn' | 'search' | 'home';

/** The action buttons at the foot of an order's page. */
@Component({
  selector: 'app-order-buttons',
  imports: [CountDownTextComponent, IonButton, ThrottleClickDirective],
  template: `
    @if (isPriceInvalid()) {
      <ion-button (throttleClick)="tap.emit('search')">重新查询</ion-button>
      <ion-button fill="outline" (throttleClick)="tap.emit('home')">返回首页</ion-button>
    } @else {
      <!-- Has a row of its own: it arrives later than the others, and must not move them. -->
      @if (flags().canNetCheckIn) {
        <ion-button class="check-in" (throttleClick)="tap.emit('checkIn')">代办值机</ion-button>
      }
      @if (flags().canBeCanceled) {
        <ion-button fill="outline" color="medium" (throttleClick)="tap.emit('cancel')">取消</ion-button>
      }
      @if (flags().canBePaid) {
        <ion-button class="pay" (throttleClick)="tap.emit('pay')">
          去支付
          @if (hasDeadline()) {
            <span>&nbsp;| 还剩 <app-count-down-text [restTime]="restPayTime()" (end)="timeUp.emit()" /></span>
          }
        </ion-button>
      }
      @if (flags().canBeReturned) {
        <ion-button fill="outline" (throttleClick)="tap.emit('return')">退票</ion-button>
      }
      @if (flags().canBeChanged) {
        <ion-button fill="outline" (throttleClick)="tap.emit('change')">改签</ion-button>
      }
    }
  `,
  styles: `
    :host {
      flex-wrap: wrap;
    }
    ion-button {
      flex: 1;
      --padding-start: 4px;
      --padding-end: 4px;
      font-size: 15px;
    }
    .pay {
      flex: 2.4;
    }
    .check-in {
      flex-basis: 100%;
    }
    app-count-down-text {
      color: inherit;
    }
  `,
  host: { class: 'mvr-foot' },
})
export class OrderButtonsComponent {
  /**
   * Required even if the price is invalid, although the template doesn't read it in that case.
   */
  readonly flags = input.required<OrderFlags>();
  /**
   * Goes to the countdown only. Whether the payment button appears depends on `canBePaid`, for
   * which `allowedActionsOf` has already compared the time with 0.
   */
  readonly restPayTime = input(0);
  /**
   * Set it to false for an order without a payment deadline: the payment button then stays, but
   * without a countdown.
   */
  readonly hasDeadline = input(true);
  readonly isPriceInvalid = input(false);
  readonly tap = output<OrderButton>();
  /**
   * Fires when the countdown ends, which can only happen while the payment button and its deadline
   * are shown.
   */
  readonly timeUp = output<void>();
}
