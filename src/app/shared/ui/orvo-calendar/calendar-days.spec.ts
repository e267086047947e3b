/*
 * Tests how the months are created and how taps change the selected range, without rendering a
 * component. The selection lives in the day objects, so a test creates months, hands their days to
 * `pickRangeDay` and then reads the same months again. `marks` turns the flags and titles of these
 * days into one line of text that can be compared as a whole.
 */
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { CalendarDayUtils } from './calendar-day-utils';
import type { CalendarDay, CalendarMonth } from './calendar-day';
import { CalendarService } from './calendar.service';
import { pickRangeDay } from './pick-range-day';

const calendar = new CalendarService();
/**
 * Sets `canPickSameDay` because the component that fills in this default isn't used here. Without
 * it, `pickRangeDay` would ignore a second tap on the same day.
 */
const stay = (options: CalendarOptions = {}): CalendarOptions => ({
  pickMode: 'range',
  canPickSameDay: true,
  bottomTitleFunc: (_, isStart) => (isStart ? '入住' : '离店'),
  ...options,
});

/**
 * Returns the object held in `months`, so that a tap changes what `marks` reads later. The date
 * must lie in one of these months.
 */
function dayOf(months: CalendarMonth[], date: string): CalendarDay {
  let found: CalendarDay | undefined;
  CalendarDayUtils.forEachDay(months, day => {
    if (day.date.format('YYYY-MM-DD') === date) found = day;
  });
  return found!;
}

/**
 * Returns the selected days as a text, such as "01-05入住 01-06- 01-07离店". Days within the range end with "-".
 */
function marks(months: CalendarMonth[]): string {
  const found: string[] = [];
  CalendarDayUtils.forEachDay(months, day => {
    if (day.isSelected) found.push(day.date.format('MM-DD') + (day.bottomTitle ?? ''));
    // Not an `else`: a day with both flags would be listed twice, and the comparison would fail.
    if (day.isSelectedInRange) found.push(day.date.format('MM-DD') + '-');
  });
  return found.join(' ');
}

it('opened on the last day of January, lists thirteen whole months', () => {
  const months = calendar.createCalendar('2026-01-31', 12, {});
  expect(months.map(month => month.original.title)).toEqual([
    ...Array.from({ length: 12 }, (_, index) => `2026年${index + 1}月`),
    '2027年1月',
  ]);
  expect(months[1].days.filter(Boolean)).toHaveLength(28);
});

// 1 February 2026 is a Sunday (0), and 1 June is a Monday (1). With weeks from Monday, these
// become (0 + 6) % 7 = 6 and (1 + 6) % 7 = 0 empty cells.
it.each([
  ['2026-02-01', 0, 0],
  ['2026-02-01', 1, 6],
  ['2026-06-01', 0, 1],
  ['2026-06-01', 1, 0],
])('%s, with weeks from day %i, begins with %i empty cells', (date, weekStart, emptyCells) => {
  const [month] = calendar.createCalendar(date, 0, { weekStart });
  expect(month.days.findIndex(Boolean)).toBe(emptyCells);
});

it('weeks from Monday do not change the shared list of weekdays', () => {
  // Must run before the call with 0, which would return a wrong order if this one had moved Sunday
  // within the shared list.
  expect(calendar.adjustWeeks(1).join('')).toBe('一二三四五六日');
  expect(calendar.adjustWeeks(0).join('')).toBe('日一二三四五六');
});

it('shows 今天 above the current day, even on a holiday', () => {
  const today = dayjs(chineseToday()).valueOf();
  expect(calendar.createDay(today, { topTitleFunc: () => '国庆节' }).topTitle).toBe('今天');
});

// The second case has times because the created days start at midnight and must still match. In
// the third, the day is both ends, and the start's title wins.
it.each([
  ['2026-01-05', '2026-01-07', '01-05入住 01-06- 01-07离店'],
  ['2026-01-05 09:30', '2026-01-07 18:00', '01-05入住 01-06- 01-07离店'],
  ['2026-01-05', '2026-01-05', '01-05入住'],
])('shows the range from %s to %s', (from, to, shown) => {
  expect(marks(calendar.createCalendar('2026-01-01', 0, stay({ selectedRange: { from, to } })))).toBe(shown);
});

// An empty `result` means that the range is still incomplete. A day tapped twice shows 离店, because
// `pickRangeDay` titles it first as the start and then as the end.
it.each<[name: string, options: CalendarOptions, taps: string[], shown: string, result: string[]]>([
  [
    'a range if the first day is tapped first',
    {},
    ['01-05', '01-07'],
    '01-05入住 01-06- 01-07离店',
    ['01-05', '01-07'],
  ],
  [
    'a range if the last day is tapped first',
    {},
    ['01-07', '01-05'],
    '01-05入住 01-06- 01-07离店',
    ['01-05', '01-07'],
  ],
  ['a single day if it is tapped twice', {}, ['01-05', '01-05'], '01-05离店', ['01-05', '01-05']],
  [
    'only a start if one day is tapped twice and the page requires two',
    { canPickSameDay: false },
    ['01-05', '01-05'],
    '01-05入住',
    [],
  ],
  [
    'a new start if a range is already shown',
    { selectedRange: { from: '2026-01-10', to: '2026-01-20' } },
    ['01-15'],
    '01-15入住',
    [],
  ],
  [
    'the end of a range that starts with the shown day',
    { selectedRange: { from: '2026-01-10', to: '2026-01-10' } },
    ['01-11'],
    '01-10入住 01-11离店',
    ['01-10', '01-11'],
  ],
])('taps on the calendar pick %s', (_, extra, taps, shown, result) => {
  const options = stay({ outputFormat: 'MM-DD', ...extra });
  const months = calendar.createCalendar('2026-01-01', 1, options);
  // The taps run in order on the same months, each building on the selection left by the one
  // before. Only the last result is checked.
  const pick = taps.map(date => pickRangeDay(months, dayOf(months, `2026-${date}`), options)).at(-1)!;
  expect(marks(months)).toBe(shown);
  expect(pick.isComplete).toBe(result.length > 0);
  if (pick.isComplete) {
    CalendarDayUtils.getSelectedDays(months).subscribe(days =>
      expect(CalendarDayUtils.formatSelectedDays(days, options)).toEqual(result),
    );
  }
});
