/*
 * Shows a room type as a button that folds its rate plans in and out. The plans are created only
 * while the room is open, and their events pass through this component to the parent. The lowest
 * price is converted to a number first, so a missing or zero price hides the whole price element.
 */
import { Component, input, linkedSignal, output } from '@angular/core';
import { HotelRoomImage } from '@app/hotel/hotel-constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { OrvoImgComponent } from '@app/shared/ui/orvo-img/orvo-img.component';
import type { IntHotelCancellationPolicy, IntHotelRatePlan, IntHotelRoom } from '../../records';
import { IntHotelRoomPlanComponent } from './int-hotel-room-plan.component';

/** A room type. A tap shows its rate plans; a single plan is visible from the start. */
@Component({
  selector: 'app-int-hotel-room',
  imports: [IntHotelRoomPlanComponent, OrvoImgComponent, PlainYuanPipe, ThrottleClickDirective],
  template: `
    <button
      type="button"
      class="mvr-plain-button head"
      [attr.aria-expanded]="isOpen()"
      [throttleTime]="0"
      (throttleClick)="isOpen.set(!isOpen())"
    >
      <app-orvo-img [imgUrl]="room().pictureUrl" [placeHolderUrl]="placeholder" />
      <span class="names">
        <b>{{ room().roomNameCn || room().roomName }}</b>
        @if (room().roomNameCn) {
          <span class="mvr-ellipsis">{{ room().roomName }}</span>
        }
      </span>
      @if (+room().lowestPrice!) {
        <span class="mvr-price"
          ><small>￥</small>{{ room().lowestPrice | plainYuan }}<small class="from">起</small></span
        >
      }
      <i class="mvr-fold"></i>
    </button>
    @if (isOpen()) {
      @for (plan of room().ratePlans; track plan.ratePlanId) {
        <app-int-hotel-room-plan
          [plan]="plan"
          (showPolicy)="showPolicy.emit($event)"
          (place)="place.emit({ ratePlan: $event, roomId: room().roomId ?? '' })"
        />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .head {
      --orvo-img-width: 56px;
      --orvo-img-height: 56px;
      display: flex;
      align-items: center;
      gap: 10px;
      width: 100%;
      padding: 8px 0;
      text-align: start;
    }
    .names {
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
      font-size: 15px;
      overflow-wrap: anywhere;
    }
    .mvr-price {
      flex: none;
      font-size: 18px;
    }
    small {
      font-size: 12px;
    }
    .from {
      margin-left: 2px;
      color: var(--mvr-text-2);
      font-weight: 400;
    }
  `,
})
export class IntHotelRoomComponent {
  /**
   * The Chinese name comes first, with the other name below it. Without a Chinese name, the other
   * one takes its place and isn't repeated.
   */
  readonly room = input.required<IntHotelRoom>();
  readonly showPolicy = output<IntHotelCancellationPolicy[]>();
  /**
   * A plan is reported together with its room. If the room has no id, `roomId` is an empty string,
   * so listeners never get undefined.
   */
  readonly place = output<{ ratePlan: IntHotelRatePlan; roomId: string }>();
  protected readonly placeholder = HotelRoomImage;
  /**
   * Writable, so that the button can toggle it, but computed anew when the `room` input changes. A
   * new room object therefore discards the user's toggle, even if it describes the same room type:
   * with one plan the room opens, with three it closes. A room without `ratePlans` starts closed,
   * as undefined isn't 1.
   */
  protected readonly isOpen = linkedSignal(() => this.room().ratePlans?.length === 1);
}
