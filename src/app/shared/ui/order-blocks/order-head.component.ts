import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/**
 * The status, price and number of an order. Elements that a page puts inside are shown below, or beside the
 * price or number if they have the attribute `beside-price` or `beside-number`.
 */
@Component({
  selector: 'app-order-head',
  imports: [IonIcon, ThrottleClickDirective, YuanPipe],
  template: `
    <div class="mvr-between">
      <h2>{{ status() }}</h2>
      <button type="button" class="mvr-plain-button mvr-price" (throttleClick)="showFees.emit()">
        <ng-content select="[beside-price]" />
        {{ amount() || 0 | yuan }}
        <ion-icon name="information-circle-outline" aria-label="费用明细" />
      </button>
    </div>
    <div class="mvr-between mvr-note">
      <span class="number">{{ number() && label() + number() }}</span>
      <ng-content select="[beside-number]" />
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding-block: 8px 12px;
    }
    h2 {
      margin: 0;
      font-size: 20px;
      font-weight: 600;
    }
    .mvr-price {
      display: flex;
      align-items: center;
      gap: 4px;
      padding: 0;
      color: var(--mvr-price-text);
      font-size: 20px;
      font-weight: 600;
    }
    // Ionic turns off the selection of text on phones, but users copy this number.
    .number {
      user-select: text;
    }
    ion-icon {
      color: var(--mvr-text-2);
      font-size: 18px;
    }
  `,
  host: { class: 'mvr-card' },
})
export class OrderHeadComponent {
  readonly status = input.required<string | null | undefined>();
  readonly amount = input.required<number | string | null | undefined>();
  readonly number = input.required<string | undefined>();
  /** Stands before the order's number. */
  readonly label = input('订单号：');
  readonly showFees = output<void>();

  constructor() {
    addIcons({ informationCircleOutline });
  }
}
