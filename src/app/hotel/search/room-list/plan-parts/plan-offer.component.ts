/*
 * Shows the average price of a plan and, at the other end of the column, a booking button or the
 * sold-out text. A tap on the button only sends the plan out through `book`, and the parents pass
 * it on. The button also holds visually hidden text with the plan's name and price, so that a
 * screen reader can tell the buttons of several plans apart.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { isRatePlanAvailable } from '@app/shared/format/hotel/hotel-rate-plans';
import { AvgPricePipe } from '@app/shared/format/pipes/avg-price.pipe';
import type { HotelRatePlan } from '../../../records';

/**
 * The price per night and the booking button. The projected content, a note about the offer, is between them.
 */
@Component({
  selector: 'app-hotel-plan-offer',
  imports: [AvgPricePipe, IonButton, ThrottleClickDirective],
  template: `
    <span class="mvr-price"><small>¥</small>{{ plan() | avgPrice }}</span>
    <ng-content />
    @if (isAvailable()) {
      <ion-button size="small" (throttleClick)="book.emit(plan())">
        {{ getBookBtnTitle() }}
        <span class="mvr-visually-hidden">{{ plan().ratePlanName }} ¥{{ plan() | avgPrice }}</span>
      </ion-button>
    } @else {
      <span class="sold-out">售罄</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      flex-direction: column;
      align-items: flex-end;
      justify-content: space-between;
      gap: 6px;
    }
    .mvr-price {
      font-size: 20px;
      line-height: 1.2;
    }
    small {
      font-size: 12px;
    }
    .sold-out {
      padding: 6px 12px;
      border-radius: 8px;
      background: var(--mvr-page);
      color: var(--mvr-text-2);
      font-size: 13px;
    }
  `,
})
export class HotelPlanOfferComponent {
  readonly plan = input.required<HotelRatePlan>();
  readonly book = output<HotelRatePlan>();

  /**
   * Computed again only when `plan` gets another object. A change of the room count inside the
   * same object would not be noticed.
   */
  protected readonly isAvailable = computed(() => isRatePlanAvailable(this.plan()));
  protected readonly getBookBtnTitle = computed(() => {
    const { roomCountMin = 0 } = this.plan();
    // The minimum is mentioned only if it restricts the user: `roomCountMin` 2 gives "2间起订", while
    // 1 or a missing value gives "预订".
    return roomCountMin > 1 ? `${roomCountMin}间起订` : '预订';
  });
}
