import { Component, input } from '@angular/core';
import { IonRange } from '@ionic/angular/ion-range';
import { maxHotelPrice } from '@app/core/constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { HotelPriceRange } from '@app/shared/format/hotel/int-hotel-filter-options';
import { HotelPriceChoice, HotelPriceShortcuts, priceStep, shortcutLabel } from './price-choice';

/**
 * The price range of a hotel search: heading, slider and shortcuts. The parent holds the choice and has the
 * buttons to confirm or clear it. Touches on the slider don't bubble up: near the edge, the page would take
 * them for the back gesture.
 */
@Component({
  selector: 'app-hotel-price-range',
  imports: [IonRange, ThrottleClickDirective],
  template: `
    <h3>
      价格 <span class="mvr-price">{{ choice().priceDesc() }}</span>
    </h3>
    <div class="ends mvr-note" aria-hidden="true">
      <span>￥0</span><span>￥{{ max }}以上</span>
    </div>
    <ion-range
      aria-label="价格"
      dualKnobs
      pin
      [min]="0"
      [max]="max"
      [step]="step"
      [value]="choice().slider()"
      (ionKnobMoveStart)="isDragging = true"
      (ionInput)="drag($event.detail.value)"
      (ionChange)="endDrag($event.detail.value)"
      (touchstart)="$event.stopPropagation()"
      (mousedown)="$event.stopPropagation()"
    />
    @if (hasShortcuts()) {
      <div class="shortcuts">
        @for (label of labels; track label) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="$index === choice().shortcutIndex()"
            (throttleClick)="choice().setPriceRangeIndex($index)"
          >
            {{ label }}
          </button>
        }
      </div>
    }
  `,
  styleUrl: './price-range.component.scss',
})
export class HotelPriceRangeComponent {
  readonly choice = input.required<HotelPriceChoice>();
  readonly hasShortcuts = input(true);

  protected readonly max = maxHotelPrice;
  protected readonly step = priceStep;
  protected readonly labels = HotelPriceShortcuts.map(shortcutLabel);
  /**
   * True while the user drags the slider. At other times the slider emits values that the app has set, which
   * are ignored.
   */
  protected isDragging = false;

  protected drag(value: number | HotelPriceRange): void {
    if (this.isDragging) this.choice().onPriceValueChange(value as HotelPriceRange);
  }

  protected endDrag(value: number | HotelPriceRange): void {
    this.isDragging = false;
    this.choice().endDrag(value as HotelPriceRange);
  }
}
