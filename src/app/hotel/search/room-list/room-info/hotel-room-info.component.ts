/*
 * Shows a room as a head row that opens and closes the list of its rate plans. `isShowList` holds
 * whether the list is open and `showAll` whether it is complete, and everything else is computed
 * from `room`. A tap on the head row changes only this state. A tap on a plan sends
 * `showRoomDetail`, and its booking button sends `placeOrder`, both without the room, which the
 * parent has to add.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { leadingRatePlan } from '@app/shared/format/hotel/hotel-rate-plans';
import { AvgPricePipe } from '@app/shared/format/pipes/avg-price.pipe';
import type { HotelRatePlan, HotelRoom } from '../../../records';
import { HotelPlanLinesComponent } from '../plan-parts/plan-lines.component';
import { HotelPlanOfferComponent } from '../plan-parts/plan-offer.component';
import { HotelRoomPictureComponent } from '../plan-parts/room-picture.component';

/**
 * A room with four plans or fewer shows them all at once and has no button for the rest.
 */
export const HotelRatePlanMaxShown = 4;

/**
 * A room type with several rate plans: shows the cheapest, four of them after a tap, and all after a second
 * one.
 */
@Component({
  selector: 'app-hotel-room-info',
  imports: [
    AvgPricePipe,
    HotelPlanLinesComponent,
    HotelPlanOfferComponent,
    HotelRoomPictureComponent,
    ThrottleClickDirective,
  ],
  template: `
    <div class="row" role="group" tabindex="-1" throttleTime="300" (throttleClick)="switchListPresent()">
      <app-hotel-room-picture [room]="room()" />
      <app-hotel-plan-lines [name]="room().roomName" [room]="room()" [plan]="minRatePlan()" />
      <button
        type="button"
        class="from"
        [attr.aria-label]="'全部价格 ¥' + (minRatePlan() | avgPrice) + ' 起'"
        [attr.aria-expanded]="isShowList()"
      >
        <span class="mvr-price"><small>¥</small>{{ minRatePlan() | avgPrice }}<small> 起</small></span>
        <i class="mvr-fold"></i>
      </button>
    </div>
    @if (isShowList()) {
      @for (plan of plans(); track plan) {
        <div class="row plan" role="group" tabindex="-1" (throttleClick)="showRoomDetail.emit(plan)">
          <app-hotel-plan-lines [name]="plan.ratePlanName" [room]="room()" [plan]="plan" />
          <app-hotel-plan-offer [plan]="plan" (book)="placeOrder.emit($event)" />
        </div>
      }
      @if (hiddenCount()) {
        <button type="button" class="rest" (throttleClick)="showAll.set(true)">
          查看剩余{{ hiddenCount() }} 个价格
        </button>
      }
    }
  `,
  styleUrl: './hotel-room-info.component.scss',
})
export class HotelRoomInfoComponent {
  readonly room = input.required<HotelRoom>();
  readonly showRoomDetail = output<HotelRatePlan>();
  readonly placeOrder = output<HotelRatePlan>();

  protected readonly isShowList = signal(false);
  /**
   * Nothing sets this back to false, so a list that was opened fully, closed and opened again
   * shows all plans at once.
   */
  protected readonly showAll = signal(false);
  /**
   * Turns missing plans into an empty list in one place, so the values below can use `slice` and
   * `length` without a check.
   */
  private readonly allPlans = computed(() => this.room().ratePlans ?? []);
  /**
   * Gets all plans and not only those shown, so the head row doesn't change when the user opens
   * the rest.
   */
  protected readonly minRatePlan = computed(() => leadingRatePlan(this.allPlans()));
  /**
   * Keeps the order of `ratePlans`: the rows shown first are the first four by position, not by
   * price.
   */
  protected readonly plans = computed(() =>
    this.showAll() ? this.allPlans() : this.allPlans().slice(0, HotelRatePlanMaxShown),
  );
  /**
   * Six plans with four shown give 2, the number in the button's text. Once all are shown it is 0,
   * which is falsy, so the template removes the button.
   */
  protected readonly hiddenCount = computed(() => this.allPlans().length - this.plans().length);

  protected switchListPresent(): void {
    this.isShowList.update(isOpen => !isOpen);
  }
}
