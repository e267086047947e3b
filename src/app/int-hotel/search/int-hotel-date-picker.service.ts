import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { CalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';
import { phoneToday } from '@app/shared/format/dates/timestamp-of';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import { IntHotelMaxNights } from '../records';

/** Opens the calendar for a stay in an international hotel. The dates are local dates of the hotel. */
@Injectable({ providedIn: 'root' })
export class IntHotelDatePickerService {
  private readonly windows = inject(PopWindowService);
  private readonly toast = inject(ToastService);

  /**
   * Opens the calendar and returns check-in and check-out, or undefined if the user closes the calendar
   * without a choice. If the user chooses too many nights, the result is undefined, too, unless `again` is
   * true: then the calendar opens a second time.
   */
  async pick(
    selected: readonly string[],
    daysFromToday = 1,
    again = false,
  ): Promise<[string, string] | undefined> {
    const today = phoneToday();
    const range = { from: dayjs(today).add(daysFromToday, 'day'), to: dayjs(today).add(1, 'year') };
    const options = {
      ...CalendarOptionsUtils.prepareOptions(CalendarPickMode.range, selected.filter(Boolean), range),
      today,
      canPickSameDay: false,
      isModal: true,
      note: '您选的是酒店当地日期',
    };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    if (data?.days.length !== 2) return undefined;
    const [from, to] = data.days;
    if (dayjs(to).diff(from, 'day') <= IntHotelMaxNights) return [from, to];
    void this.toast.showToast(`最多选${IntHotelMaxNights}天!`);
    return again ? this.pick(selected, daysFromToday, again) : undefined;
  }
}
