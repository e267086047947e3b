/*
 * Turns the rate plan, the search request and the room data into a read-only card for the booking
 * form. The two dates become texts relative to today, while the number of nights is computed in
 * the template from the raw dates. The bed type appears only if the plan has one, and the
 * occupancy limit only if both the standard and the maximum occupancy are set and not 0.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { StayLineComponent } from '@app/hotel/orders/stay-line/stay-line.component';
import { dayAndWord } from '@app/shared/format/dates/day-text';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { phoneToday } from '@app/shared/format/dates/timestamp-of';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import { MealPipe } from '@app/shared/format/pipes/meal.pipe';
import type { IntHotelRatePlan, IntHotelRoomData, IntHotelSearchRequest } from '../../records';

/** Shows the rate plan, dates and rooms in the booking form. */
@Component({
  selector: 'app-int-hotel-info',
  imports: [AsyncPipe, DictValuePipe, HotelDaysPipe, MealPipe, StayLineComponent],
  template: `
    <h2 class="mvr-title">{{ ratePlan().ratePlanName }}</h2>
    <app-stay-line
      isAbroad
      [from]="from()"
      [to]="to()"
      [nights]="(context().checkInDate | hotelDays: context().checkOutDate) + ' 晚'"
    />
    <p>
      {{ ratePlan() | meal | async }}
      @if (ratePlan().bedType; as bed) {
        | {{ bed | dictValue: 'IntHotelBedType' | async }}
      }
    </p>
    <p>
      房间数 {{ roomData().roomCount }}
      @if (ratePlan().standardOccupancy && ratePlan().maxOccupancy) {
        <span>每间最多住 {{ ratePlan().maxOccupancy }} 人</span>
      }
    </p>
  `,
  styles: `
    :host {
      display: block;
    }
    h2 {
      margin: 0 0 12px;
      line-height: 1.4;
      overflow-wrap: anywhere;
    }
    p {
      margin: 8px 0 0;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    span {
      margin-inline-start: 8px;
    }
  `,
  host: { class: 'mvr-card' },
})
export class IntHotelInfoComponent {
  /**
   * Created in a field initialiser, so it runs in the component's injection context. Both date
   * texts read this one source and therefore agree on what today is.
   */
  private readonly today = injectToday(phoneToday);
  readonly ratePlan = input.required<IntHotelRatePlan>();
  readonly context = input.required<IntHotelSearchRequest>();
  /**
   * Only the room count is shown; the numbers of adults and children are not.
   */
  readonly roomData = input.required<IntHotelRoomData>();
  /**
   * Evaluated lazily, at the first read by the template. By then the required inputs are bound;
   * reading them during construction would throw.
   */
  protected readonly from = computed(() => dayAndWord(this.context().checkInDate, this.today()));
  protected readonly to = computed(() => dayAndWord(this.context().checkOutDate, this.today()));
}
