/*
 * Shows one rate plan as a row, with its terms on the left and the price and booking button on the
 * right. The component keeps no state: the plan comes in from the parent, and taps go out as
 * events for the parent to handle. The hidden text in the button repeats meal and price, so that a
 * screen reader can tell the equal buttons of several plans apart.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { MealPipe } from '@app/shared/format/pipes/meal.pipe';
import { PlainYuanPipe, YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { IntHotelCancellationComponent } from '../../shared/cancellation-terms/cancellation-label.component';
import type { IntHotelCancellationPolicy, IntHotelRatePlan } from '../../records';

/** A rate plan of a room type. */
@Component({
  selector: 'app-int-hotel-room-plan',
  imports: [
    AsyncPipe,
    DictValuePipe,
    IntHotelCancellationComponent,
    IonButton,
    MealPipe,
    PlainYuanPipe,
    ThrottleClickDirective,
    YuanPipe,
  ],
  template: `
    <div class="terms">
      <b>{{ plan() | meal | async }} {{ plan().bedType | dictValue: 'IntHotelBedType' | async }}</b>
      <app-int-hotel-cancellation [terms]="plan()" (showPolicy)="showPolicy.emit($event)" />
      <span class="now"><img src="assets/icon/hotel/flash.svg" alt="" />立即确认</span>
    </div>
    <div class="offer">
      @let price = Number(plan().averagePrice) || undefined;
      @if (price) {
        <span class="mvr-price"><small>￥</small>{{ price | plainYuan }}</span>
      }
      <ion-button size="small" (throttleClick)="place.emit(plan())">
        预订
        <span class="mvr-visually-hidden">{{ plan() | meal | async }} {{ price | yuan }}</span>
      </ion-button>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 10px;
      padding: 10px 0;
      border-top: 1px solid var(--mvr-line);
    }
    .terms {
      display: flex;
      flex: 1;
      flex-direction: column;
      gap: 4px;
      min-width: 0;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    b {
      color: var(--mvr-text);
      font-weight: 400;
      font-size: 14px;
    }
    .now {
      color: var(--mvr-success-text);
    }
    img {
      height: 14px;
      vertical-align: -2px;
    }
    .offer {
      display: flex;
      flex: none;
      flex-direction: column;
      align-items: flex-end;
    }
    .mvr-price {
      font-size: 18px;
    }
    small {
      font-size: 12px;
    }
  `,
})
export class IntHotelRoomPlanComponent {
  /**
   * Required, because the template reads its fields without a check for undefined.
   */
  readonly plan = input.required<IntHotelRatePlan>();
  /**
   * Passes on unchanged what the cancellation label emits. Opening the policy is left to a parent.
   */
  readonly showPolicy = output<IntHotelCancellationPolicy[]>();
  /**
   * Emits the whole plan rather than an id. `IntHotelRoomComponent` adds the id of the room before
   * it passes the event on.
   */
  readonly place = output<IntHotelRatePlan>();
  /**
   * Templates can't reach globals, so the conversion function has to be a member. An average price
   * of '320' becomes 320, while a missing, zero or unreadable one becomes undefined, which hides
   * the price but keeps the button.
   */
  protected readonly Number = Number;
}
