import { Component, input } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';

/**
 * Asks whether the user accepts the new departure time. Closes with "continue" to pay, or with "cancel" to
 * cancel the order. Without a result, the order stays unpaid.
 */
@Component({
  selector: 'app-flight-time-changed-modal',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card
      iconPath="assets/icon/flight/danger.png"
      title="重要提示：航班时间变更"
      [buttons]="['取消订单', '继续支付']"
      (choose)="close($event ? 'continue' : 'cancel')"
    >
      <div class="message">
        <p>{{ message() && message() + '，' }}是否接受起飞时间变更？</p>
        <p>接受时间调整请选择继续支付出票，不接受请选择取消订单，您可以重新预订其他航班。</p>
      </div>
    </app-notice-card>
  `,
  styles: `
    p {
      margin: 0 0 8px;
      white-space: pre-line;
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class FlightTimeChangedModalComponent {
  readonly message = input('');
  protected readonly close = injectCloseWindow();
}
