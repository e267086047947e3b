/*
 * Lists the guests of one room as buttons, with a reminder to bring identity papers while the room
 * still has an active night. It doesn't navigate itself: it emits the tapped guest, and the parent
 * decides what to open. The parent can also put content in front of the room number.
 */
import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { IntHotelOrderGuest } from '../../order-records';
import { guestNames } from '../guest-names';

/** The guests of one room. A tap opens the page of the guest. */
@Component({
  selector: 'app-int-hotel-order-room',
  imports: [ThrottleClickDirective],
  template: `
    <h3 class="mvr-note"><ng-content /> 房间{{ place() }}</h3>
    @for (guest of guests(); track $index) {
      <button type="button" class="mvr-plain-button mvr-between" (throttleClick)="show.emit(guest)">
        <span class="mvr-grow">
          @let names = guestNames(guest);
          <b>{{ names[0] }}</b> {{ names[1] }}
          <small>{{ guest.belongedDeptName }}</small>
          @if (hasActiveNight()) {
            <small>入住请携带本人有效证件</small>
          }
        </span>
        <img src="assets/icon/common/right-arrow.png" alt="详情" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    h3 {
      margin: 8px 0 0;
      font-weight: 400;
    }
    button {
      width: 100%;
      padding: 8px 0;
      font-size: 14px;
      line-height: 1.5;
      overflow-wrap: anywhere;
    }
    b {
      font-size: 15px;
      font-weight: 600;
    }
    small {
      display: block;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
})
export class IntHotelOrderRoomComponent {
  /**
   * The template tracks guests by their position, since a guest record has no id.
   */
  readonly guests = input.required<readonly IntHotelOrderGuest[]>();
  readonly place = input.required<number>();
  /** Whether the room has a night that was not refunded. */
  readonly hasActiveNight = input(false);
  readonly show = output<IntHotelOrderGuest>();
  /**
   * Gives at most two different names. The first is shown in bold, and Angular shows nothing for a
   * second one that is undefined.
   */
  protected readonly guestNames = guestNames;
}
