import { DateValue, Dayjs, dayjs } from '@app/shared/format/dates/dayjs';

export interface DatePickBarDay {
  date: Dayjs;
  /** "MM.DD" */
  formatedDate: string;
  week: string;
  isSelected: boolean;
}

/**
 * Returns the 14 days for the row of dates above a result list, from the start day on. If the selected day is
 * more than 13 days after the start day, the row begins a week before the selected day.
 */
export function buildDateStrip(
  selectedDate?: DateValue | null,
  startDate?: DateValue | null,
): DatePickBarDay[] {
  const selected = dayjs(selectedDate ?? undefined);
  const daysSinceStart = selected.diff(dayjs(startDate ?? undefined), 'day');
  const before = daysSinceStart >= 14 ? 7 : daysSinceStart;
  const strip: DatePickBarDay[] = [];
  for (let offset = Math.min(0, -before); offset < 14 - before; offset++) {
    const date = selected.add(offset, 'day');
    strip.push({
      date,
      formatedDate: date.format('MM.DD'),
      week: date.format('ddd'),
      isSelected: offset === 0,
    });
  }
  return strip;
}
