import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { CalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { type DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import { CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';

export const TrainCalendarHelper = {
  /** Options of a calendar in which the user chooses one day between `from` and `days` days later. */
  prepareCalendarOptions(selected: DateValue | undefined, from: DateValue, days: number): CalendarOptions {
    return CalendarOptionsUtils.prepareOptions(
      CalendarPickMode.single,
      selected ? [selected] : [],
      { from, to: dayjs(from).add(days, 'day') },
      () => '',
    );
  },
};
