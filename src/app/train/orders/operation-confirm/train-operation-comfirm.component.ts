/*
 * Shows the fees of a train ticket operation and asks the user to accept them. The `operation`
 * decides which rows appear, and `feeInfo` supplies the amounts, which are printed without any
 * calculation. Both buttons, the Escape key and the back button end in the output `done`. After
 * the first rendering the focus moves into the dialog and is kept there.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { Component, ElementRef, afterNextRender, computed, input, output, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { FlightOrderActionText } from '@app/core/constants';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { notifyAppearance } from '@app/core/feedback/early-taps';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import type { TrainOperationFeeInfo } from '../../booking-records';

/**
 * Dialog in which the user confirms the fees of a ticket change or a refund. It emits `done` but doesn't
 * close itself: the page has to remove it.
 */
@Component({
  selector: 'app-train-operation-comfirm',
  imports: [CdkTrapFocus, IonButton, IonIcon, ThrottleClickDirective, YuanPipe],
  template: `
    @let fee = feeInfo();
    <section
      role="alertdialog"
      aria-modal="true"
      aria-labelledby="operation-title"
      cdkTrapFocus
      cdkTrapFocusAutoCapture
    >
      <h2 #title id="operation-title" tabindex="-1">
        <ion-icon name="information-circle-outline" aria-hidden="true" />{{
          fee.isFeeChanged ? '由于时间变化，手续费变更' : '确认' + operation()
        }}
      </h2>
      @for (line of about(); track $index) {
        <p class="mvr-places">{{ line }}</p>
      }
      @if (fee.description) {
        <p class="mvr-note">{{ fee.description }}</p>
      }
      <dl class="mvr-facts">
        @if (isChange()) {
          <dt>{{ fee.isHighToLow ? '应退票款:' : '票面差价:' }}</dt>
          <dd>{{ fee.delta | yuan }} x {{ count() }}</dd>
        } @else if (isRefund()) {
          <dt>应退票款:</dt>
          <dd>{{ fee.delta | yuan }}</dd>
          @if (fee.insuranceFee) {
            <dt>退还保险金额</dt>
            <dd>{{ fee.insuranceFee | yuan }} x {{ insuranceCount() }}</dd>
          }
        }
        <dt>预估手续费:</dt>
        <dd>{{ fee.fee | yuan }} x {{ count() }}</dd>
        @if (fee.serviceFee > 0) {
          <dt>系统使用费:</dt>
          <dd>{{ fee.serviceFee | yuan }} x {{ count() }}</dd>
        }
        <dt class="total">{{ fee.moneyDesc }}:</dt>
        <dd class="total mvr-price">{{ fee.estimateReturn | yuan }}</dd>
      </dl>
      <footer>
        <ion-button fill="outline" (throttleClick)="cancel()">取消</ion-button>
        <ion-button (throttleClick)="confirm()">确定</ion-button>
      </footer>
    </section>
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 20;
      inset: 0;
      background: rgba(0, 0, 0, 0.4);
    }
    section {
      position: absolute;
      inset: 0 10%;
      height: fit-content;
      max-height: 90%;
      margin: auto;
      padding: 20px;
      overflow-y: auto;
      border-radius: 14px;
      background: var(--mvr-card);
    }
    h2 {
      outline: 0;
      text-align: center;
    }
    ion-icon {
      margin-inline-end: 4px;
      color: var(--mvr-primary-text);
      font-size: 20px;
      vertical-align: -4px;
    }
    p {
      margin: 8px 0 0;
      overflow-wrap: anywhere;
      text-align: center;
    }
    dl {
      margin: 20px 0;
    }
    .total {
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
      color: var(--mvr-text);
      font-size: 15px;
      font-weight: 600;
    }
    // Extend the cell over the column gap, so that the line above the total has no break.
    dd.total {
      justify-self: stretch;
      margin-inline-start: -16px;
      text-align: end;
      color: var(--mvr-price-text);
    }
    footer {
      display: flex;
      gap: 12px;
    }
    ion-button {
      flex: 1;
    }
  `,
  host: { '(keydown.escape)': 'cancel()' },
})
export class TrainOperationConfirmComponent {
  /**
   * Serves as text and as a key: it completes the title, as in "确认退票", and is compared with the
   * labels in `FlightOrderActionText`. With another text, such as "支付", the dialog still works but
   * leaves out the rows for the ticket amount and the insurance.
   */
  readonly operation = input.required<string>();
  /**
   * The amounts differ in scope. `fee` and `serviceFee` are shown per ticket, with `count` beside
   * them, while `estimateReturn` is the final sum. If `isFeeChanged` is set, the title announces
   * the new fee instead of naming the operation.
   */
  readonly feeInfo = input.required<TrainOperationFeeInfo>();
  /** Number of tickets that are changed or refunded. */
  readonly count = input(1);
  /** Number of insurances that are refunded with the tickets. */
  readonly insuranceCount = input(0);
  /** Names of the passengers and the trip. Each item is one line of the dialog. */
  readonly about = input<readonly string[]>([]);
  /**
   * Emits `true` if the user accepts, otherwise `false`. As the dialog stays open, it can emit
   * again until the page removes it.
   */
  readonly done = output<boolean>();

  /**
   * For a change, `delta` is an amount per ticket: 180 with two tickets reads "￥180 x 2". For a
   * refund it is shown without a count, as "￥180".
   */
  protected readonly isChange = computed(() => this.operation() === FlightOrderActionText.change);
  protected readonly isRefund = computed(() => this.operation() === FlightOrderActionText.refund);
  /**
   * Exists only once the view has been rendered. Reading it in the constructor would throw, so
   * `afterNextRender` does it.
   */
  private readonly title = viewChild.required<ElementRef<HTMLElement>>('title');

  constructor() {
    // Registers the icon that the template requests by the name "information-circle-outline".
    // Without this, Ionic would not find it among the registered icons.
    addIcons({ informationCircleOutline });
    afterNextRender(() => {
      const title = this.title().nativeElement;
      // The parent of the title is the dialog's `section`. If the title were wrapped in another
      // element, that wrapper would be passed instead.
      notifyAppearance(title.parentElement!);
      // The title can take the focus because of its `tabindex` of -1. Key events reach the Escape
      // listener on the host only if the focus is inside the dialog. With the focus on the title,
      // pressing Enter doesn't trigger either button.
      title.focus();
    });
    // Going back counts as a refusal, so the page gets an answer in this case too.
    closeOnBackButton(
      () => true,
      () => this.cancel(),
    );
  }

  protected confirm(): void {
    this.done.emit(true);
  }

  /**
   * Shared by the cancel button, the Escape key and the back button, so that the page can treat
   * them alike.
   */
  protected cancel(): void {
    this.done.emit(false);
  }
}
