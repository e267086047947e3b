import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import type { CalendarDay, CalendarMonth } from './calendar-day';
import { CalendarDayUtils } from './calendar-day-utils';

export interface RangePick {
  /**
   * The first and the last day of the range. Until the user has selected the last day, the list has only the
   * first one. For a range of one day, it has the same day twice.
   */
  picked: CalendarDay[];
  isComplete: boolean;
}

/**
 * Updates the selected range after the user has tapped a day. The range is stored in the days of `months`.
 */
export function pickRangeDay(months: CalendarMonth[], day: CalendarDay, options: CalendarOptions): RangePick {
  let picked: CalendarDay[] = [];
  CalendarDayUtils.forEachDay(months, other => other.isSelected && picked.push(other));
  if (picked.length !== 1) {
    CalendarDayUtils.clearSelection(months);
    picked = [day];
  } else if (options.canPickSameDay || !day.date.isSame(picked[0].date, 'day')) {
    picked = [...picked, day].sort((a, b) => a.date.valueOf() - b.date.valueOf());
  }

  const [from, to] = picked;
  if (to) {
    CalendarDayUtils.forEachDay(months, other => {
      if (other.date.isAfter(from.date) && other.date.isBefore(to.date)) other.isSelectedInRange = true;
    });
  }
  picked.forEach((end, index) => {
    end.isSelected = true;
    end.isSelectedInRange = false;
    end.bottomTitle = CalendarDayUtils.getBottomTitle(end.date, index === 0, options);
  });
  return { picked, isComplete: !!to };
}
