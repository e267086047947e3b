import { Injectable, inject } from '@angular/core';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { type DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/moment-of';
import { DayWindowService } from '@app/shared/ui/orvo-calendar/day-window.service';

/** Lets the user pick the days of flights, up to a year ahead. */
@Injectable({ providedIn: 'root' })
export class FlightDayWindowService {
  private readonly days = inject(DayWindowService);

  /** Nothing when the calendar is closed without a choice. */
  async pick(selected?: string, from?: DateValue): Promise<string | undefined> {
    return (await this.pickTrip(selected ? [selected] : [], false, from))[0];
  }

  /** One day, or two for a round trip; none when the calendar is closed without a choice. */
  pickTrip(
    selected: readonly string[],
    isRoundTrip: boolean,
    from: DateValue = chineseToday(),
  ): Promise<string[]> {
    const range = { from, to: dayjs(chineseToday()).add(1, 'year') };
    return this.days.pick(FlightCalendarOptionsUtils.prepareCalendarOptions(selected, isRoundTrip, range));
  }
}
