import { Component, input } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';

/** Asks whether the user accepts a fare that another agency sells; closes with true or false. */
@Component({
  selector: 'app-purchase-external-confirm',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card
      iconPath="assets/icon/common/alert-none.svg"
      title="预订提示"
      [showCloseButton]="true"
      [buttons]="[hasOthers() ? '不接受，去选择澄岚自营产品' : '不接受', '接受预订']"
      (closeClick)="close(false)"
      (choose)="close($event === 1)"
    >
      <p class="message">
        当前特价产品<strong>只提供电子发票，不提供行程单</strong
        >{{ hasOthers() ? '，您也可以选择可提供行程单的澄岚自营产品' : '' }}
      </p>
    </app-notice-card>
  `,
  styles: `
    p {
      margin: 0;
    }
    strong {
      color: var(--mvr-danger-text);
      font-weight: 500;
    }
  `,
  host: { class: 'mvr-overlay' },
})
export class PurchaseExternalConfirmComponent {
  /**
   * Whether the user can choose another fare, with an itinerary receipt (行程单), on the page behind this
   * window.
   */
  readonly hasOthers = input(true);
  protected readonly close = injectCloseWindow();
}
