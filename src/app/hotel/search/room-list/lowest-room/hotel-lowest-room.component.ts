/*
 * Shows one room as a card, with every plan detail taken from the first rate plan of `room`. A tap
 * on the card goes through `openDetail`, which sends that plan out as `showRoomDetail`. The
 * booking button's event comes up from the offer component and is passed on as `placeOrder`. Both
 * outputs carry only the plan, so the parent has to add the room.
 */
import { Component, computed, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { HotelRatePlan, HotelRoom } from '../../../records';
import { HotelPlanLinesComponent } from '../plan-parts/plan-lines.component';
import { HotelPlanOfferComponent } from '../plan-parts/plan-offer.component';
import { HotelRoomPictureComponent } from '../plan-parts/room-picture.component';

/** With this many rooms or more, the offer is not marked as nearly sold out. */
const plenty = 6;

/** A room type with only one rate plan. `HotelRoomInfoComponent` shows room types with several. */
@Component({
  selector: 'app-hotel-lowest-room',
  imports: [
    HotelPlanLinesComponent,
    HotelPlanOfferComponent,
    HotelRoomPictureComponent,
    ThrottleClickDirective,
  ],
  template: `
    <div class="room" role="group" tabindex="-1" (throttleClick)="openDetail()">
      <app-hotel-room-picture [room]="room()" />
      <app-hotel-plan-lines [name]="room().roomName" [room]="room()" [plan]="minRatePlan()" />
      @if (minRatePlan(); as plan) {
        <app-hotel-plan-offer [plan]="plan" (book)="placeOrder.emit($event)">
          @if (isScarce()) {
            <span class="scarce"><img src="assets/icon/hotel/hot.svg" alt="" />房态紧张</span>
          }
        </app-hotel-plan-offer>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .room {
      display: flex;
      gap: 10px;
      padding: 12px;
      outline: 0;
    }
    .scarce {
      color: var(--mvr-price-text);
      font-size: 11px;
      white-space: nowrap;
    }
    img {
      height: 12px;
      vertical-align: -2px;
    }
  `,
})
export class HotelLowestRoomComponent {
  readonly room = input.required<HotelRoom>();
  readonly showRoomDetail = output<HotelRatePlan>();
  readonly placeOrder = output<HotelRatePlan>();

  /**
   * Undefined if `ratePlans` is absent or empty. The template then leaves out the offer, but still
   * shows the picture and the name.
   */
  protected readonly minRatePlan = computed(() => this.room().ratePlans?.[0]);
  protected readonly isScarce = computed(() => {
    const count = this.minRatePlan()?.roomCount;
    // A plan without a numeric `roomCount` gets no note, because nothing is known about its stock.
    // With `plenty` at 6, a count of 5 gives the note and 6 doesn't.
    return typeof count === 'number' && count < plenty;
  });

  protected openDetail(): void {
    const plan = this.minRatePlan();
    // A room without plans has nothing to send, so a tap on its card has no effect.
    if (plan) this.showRoomDetail.emit(plan);
  }
}
