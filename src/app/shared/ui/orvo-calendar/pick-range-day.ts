import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import type { CalendarDay, CalendarMonth } from './calendar-day';
import { CalendarDayUtils } from './calendar-day-utils';

export interface RangePick {
  /** The start comes first; a range of one day has that day twice. */
  picked: CalendarDay[];
  isComplete: boolean;
}

/** Changes the range after a tap on a day. The days themselves hold the marks. */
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
