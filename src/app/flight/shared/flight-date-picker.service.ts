import { Injectable, inject } from '@angular/core';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { DatePickerService } from '@app/shared/ui/orvo-calendar/date-picker.service';

interface FlightCalendar {
  /**
   * The current day at the place of departure. If the caller doesn't pass it, the calendar uses the current
   * day in China.
   */
  today?: string;
  /** The first day that can be chosen, by default today. */
  from?: string;
}

/** Opens the calendar for the dates of flights, up to a year ahead. */
@Injectable({ providedIn: 'root' })
export class FlightDatePickerService {
  private readonly datePicker = inject(DatePickerService);

  /** Returns `undefined` if the user closes the calendar without a choice. */
  async pick(selected?: string, calendar?: FlightCalendar): Promise<string | undefined> {
    return (await this.pickTrip(selected ? [selected] : [], false, calendar))[0];
  }

  /** Returns one date, or two for a round trip; none if the user closes the calendar without a choice. */
  pickTrip(
    selected: readonly string[],
    isRoundTrip: boolean,
    { today = chineseToday(), from = today }: FlightCalendar = {},
  ): Promise<string[]> {
    const range = { from, to: dayjs(today).add(1, 'year') };
    const options = FlightCalendarOptionsUtils.prepareCalendarOptions(selected, isRoundTrip, range);
    return this.datePicker.pick({ ...options, today });
  }
}
