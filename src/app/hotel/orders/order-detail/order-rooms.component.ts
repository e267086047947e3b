/*
 * Renders the rooms of an order as a foldable section with one button for each guest. While the
 * section is open, the template runs roomStateOf for each guest with the order's status, and that
 * result decides which refund tag, kept dates and ID reminder appear. While it is folded, only
 * names and departments are listed. The component changes nothing itself: a click hands the guest
 * to the parent through an output.
 */
import { Component, input, output } from '@angular/core';
import { lastArrivalText } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import type { HotelOrder, HotelOrderGuest } from '../../order-records';
import { GuestAuditTipsComponent } from '../audit-tips/guest-audit-tips.component';
import { roomStateOf } from './order-rules';

/** Lists the rooms of an order with their guests. */
@Component({
  selector: 'app-order-rooms',
  imports: [FoldingSectionComponent, GuestAuditTipsComponent, ThrottleClickDirective],
  template: `
    <app-folding-section #rooms title="房间信息" [isOpen]="true">
      <span beside-title class="mvr-note"
        >最晚到店： {{ lastArrivalText(order().latestArrivalTime) }}（当天）</span
      >
      @if (rooms.isOpen()) {
        @for (guest of order().guests; track $index) {
          @let state = roomStateOf(guest, order().status);
          <button type="button" class="mvr-plain-button mvr-between" (throttleClick)="show.emit(guest)">
            <span class="mvr-grow">
              <small>房间{{ $index + 1 }}</small> <b>{{ guest.guestName }}</b>
              <small>{{ guest.belongedDeptName }}</small>
              @if (state.refundText && !state.remainingDates) {
                <span class="mvr-tag">{{ state.refundText }}</span>
              }
              <app-guest-audit-tips [guest]="guest" />
              @if (state.remainingDates) {
                <small class="note">保留{{ state.remainingDates }}，其余{{ state.refundText }}</small>
              }
              @if (state.hasActiveNight) {
                <small class="note">入住请携带本人有效证件</small>
              }
            </span>
            <img src="assets/icon/common/right-arrow.png" alt="详情" />
          </button>
        }
      } @else {
        <p class="mvr-ellipsis">
          @for (guest of order().guests; track $index) {
            {{ guest.guestName }} <small>{{ guest.belongedDeptName }}</small>&ensp;
          }
        </p>
      }
    </app-folding-section>
  `,
  styles: `
    button {
      width: 100%;
      padding: 8px 0;
      font-size: 14px;
      line-height: 1.5;
      overflow-wrap: anywhere;
    }
    button + button {
      border-top: 1px solid var(--mvr-line);
    }
    b {
      margin-inline: 6px;
      font-size: 15px;
      font-weight: 600;
    }
    small,
    app-guest-audit-tips {
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    .note {
      display: block;
    }
    .mvr-tag,
    app-guest-audit-tips {
      margin-inline-start: 4px;
    }
    img {
      width: 16px;
      height: 16px;
    }
    p {
      margin: 0;
      font-size: 14px;
    }
  `,
})
export class OrderRoomsComponent {
  /**
   * The parent has to bind this: Angular throws if a required input is read before it has a value,
   * and the template reads it at once.
   */
  readonly order = input.required<HotelOrder>();
  /**
   * Emits the guest object taken from the order's own list, not a copy.
   */
  readonly show = output<HotelOrderGuest>();
  /**
   * Templates reach only members of the class, so imported functions need a field.
   */
  protected readonly lastArrivalText = lastArrivalText;
  /**
   * With three nights of which the last is refunded, the result has 已退订 and 12月30日-1月1日, so the
   * row reads 保留12月30日-1月1日，其余已退订 and has no tag. If all nights are refunded, remainingDates is
   * empty and the tag appears instead.
   */
  protected readonly roomStateOf = roomStateOf;
}
