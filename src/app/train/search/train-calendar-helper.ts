import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { CalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { type DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import { CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';

export const TrainCalendarHelper = {
  /** For one day, from the first moment up to so many days after it. */
  prepareCalendarOptions(selected: DateValue | undefined, from: DateValue, days: number): CalendarOptions {
    return CalendarOptionsUtils.prepareOptions(
      CalendarPickMode.single,
      selected ? [selected] : [],
      { from, to: dayjs(from).add(days, 'day') },
      () => '',
    );
  },
};
