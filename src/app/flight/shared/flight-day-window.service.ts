import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { type DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';

/** Lets the user pick the day of one flight, up to a year ahead. */
@Injectable({ providedIn: 'root' })
export class FlightDayWindowService {
  private readonly windows = inject(PopWindowService);

  /** Nothing when the calendar is closed without a choice. */
  async pick(selected?: string, from: DateValue = dayjs()): Promise<string | undefined> {
    const range = { from, to: dayjs().add(1, 'year') };
    const days = selected ? [selected] : [];
    const options = {
      ...FlightCalendarOptionsUtils.prepareCalendarOptions(days, false, range),
      isModal: true,
    };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    return data?.days[0];
  }
}
