import { Injectable, inject } from '@angular/core';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { DatePickerService } from '@app/shared/ui/orvo-calendar/date-picker.service';

interface FlightCalendar {
  /** The Chinese day unless given. */
  today?: string;
  /** The first day to fly, today unless given. */
  from?: string;
}

/** Lets the user pick the days of flights, up to a year ahead. */
@Injectable({ providedIn: 'root' })
export class FlightDatePickerService {
  private readonly datePicker = inject(DatePickerService);

  /** Nothing when the calendar is closed without a choice. */
  async pick(selected?: string, calendar?: FlightCalendar): Promise<string | undefined> {
    return (await this.pickTrip(selected ? [selected] : [], false, calendar))[0];
  }

  /** One day, or two for a round trip; none when the calendar is closed without a choice. */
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
