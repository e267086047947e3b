import { Component, computed, input } from '@angular/core';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import type { IntHotelOrderRoom } from '../../order-records';
import { guestNames } from '../guest-names';

const states: Record<string, string> = { Returned: '已退订', ReturnApply: '退订中' };

/** The guests of one room, with the refund state of one of its nights. */
@Component({
  selector: 'app-int-hotel-guest-row',
  template: `
    <span class="mvr-grow">
      房间{{ index() + 1 }}
      @for (guest of guests(); track $index) {
        <span class="mvr-ellipsis">{{ guest }}</span>
      }
    </span>
    @if (state()) {
      <span class="mvr-tag">{{ state() }}</span>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      gap: 8px;
      min-width: 0;
      padding: 8px 0;
      font-size: 14px;
      line-height: 1.5;
    }
    .mvr-ellipsis {
      display: block;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-weight: 400;
    }
  `,
})
export class IntHotelGuestRowComponent {
  readonly room = input.required<IntHotelOrderRoom>();
  /** The index of the room in the order. */
  readonly index = input.required<number>();
  /** The date of the night whose refund state is shown. */
  readonly date = input<string>();

  protected readonly guests = computed(() =>
    this.room().guests.map(guest => [...guestNames(guest), guest.belongedDeptName].filter(Boolean).join(' ')),
  );
  protected readonly state = computed(
    () =>
      states[
        this.room().dayInfos.find(({ begin }) => DateUtils.isAcrossDateString(begin, this.date()))?.status ??
          ''
      ],
  );
}
