/*
 * Tests the date helpers and calendar options at a fixed moment, because several results depend on
 * the current day. The tables cover formats, durations and day changes; the single tests cover
 * comparisons at their exact limits. Code that runs while tests are being collected still sees the
 * real clock.
 */
import { CalendarOptionsUtils, FlightCalendarOptionsUtils } from './calendar-options-utils';
import { CommonUtils } from '../common-utils';
import { DateUtils } from './date-utils';
import { dayjs } from './dayjs';

// The offset makes this the same instant on machines in all time zones: Tuesday, 08:30 in China.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2024-03-05T08:30:00+08:00') }));
afterEach(() => void vi.useRealTimers());

it.each([
  ['getYearWeekday', '2024-03-05 周二'],
  ['getYearWeekdayTime', '2024-03-05 周二 08:30'],
  ['getHHmmFormatTime', '08:30'],
  ['getNianYueRiTime', '2024年3月5日 08:30'],
  ['getYearMmDd', '2024-03-05'],
  ['getNianYueRiDate', '2024年3月5日'],
  ['getYueRi', '3月5日'],
  ['getWeekday', '周二'],
  ['getMmDdWeekday', '03-05 周二'],
] as const)('%s formats the date as %s', (name, expected) => {
  expect(DateUtils[name]('2024-03-05 08:30')).toBe(expected);
  // Missing, empty and unreadable dates all give an empty text, not "Invalid Date".
  expect([null, '', 'unknown'].map(DateUtils[name])).toEqual(['', '', '']);
});

it.each([
  [125, '2h5m', '2小时5分钟', '2时5分'],
  [120, '2h', '2小时', '2时'],
  [45, '45m', '45分钟', '45分'],
  [0, '', '', ''],
])('formats a duration of %s minutes', (minutes, english, long, short) => {
  expect(DateUtils.getEnFromatDuration(minutes)).toBe(english);
  // This variant also accepts minutes as text, hence the conversion.
  expect(DateUtils.getFromatDuration(String(minutes))).toBe(long);
  expect(DateUtils.getShortFromatDuration(minutes)).toBe(short);
});

it.each([
  ['2024-03-05 22:00', '2024-03-05 23:00', 0],
  ['2024-03-05 22:00', '2024-03-07 01:00', 2],
  ['2023-12-31 22:00', '2024-01-01 06:00', 1],
  ['2024-12-31 22:00', '2025-01-02 06:00', 2],
  ['2024-03-05', '2024-03-04', 0],
  ['2024-01-01', '2023-12-31', 0],
  ['unknown', '2024-01-01', 0],
])('from %s to %s crosses %s days', (start, end, days) => {
  // Across New Year, the days left in the old year are added: from 2024-12-31 to 2025-01-02 it is
  // 366 - 366 + 2 = 2. An unreadable date makes the sum NaN, which becomes 0.
  expect(CommonUtils.countCrossDays(start, end)).toBe(days);
});

it('moves a return date that is before the departure, but not one on the same day', () => {
  const adjust = (returnDate: string) =>
    DateUtils.getAdjustedReturnDate('2024-03-10 12:00', returnDate).format('MM-DD HH:mm');
  // Exactly one full day before the departure, so the result is the departure plus two days, with
  // the departure's time.
  expect(adjust('2024-03-09 12:00')).toBe('03-12 12:00');
  // Four hours earlier is less than a full day, so the date stays, although it is before the
  // departure.
  expect(adjust('2024-03-10 08:00')).toBe('03-10 08:00');
});

it('compares days', () => {
  const { isPastDateString, isAcrossDateString, daysDiff } = DateUtils;
  expect(['2024-03-04', '2024-03-05', '2024-03-05 08:00', ''].map(isPastDateString)).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(isAcrossDateString('2024-03-05 23:59', '2024-03-05')).toBe(true);
  expect(isAcrossDateString('2024-03-05', null)).toBe(false);
  expect(daysDiff('2024-03-05', '2024-03-07 12:00')).toBe(2);
  // Part of a day is cut off towards zero, so -2.5 days become -2.
  expect(daysDiff('2024-03-07 12:00', '2024-03-05')).toBe(-2);
  // The clock shows 08:30. 10:29 and 06:31 are 119 minutes away and count as close; 10:30 is
  // exactly 120 minutes away and doesn't.
  expect(
    ['2024-03-05 10:29', '2024-03-05 10:30', '2024-03-05 06:31'].map(CommonUtils.isDepartureTimeClose),
  ).toEqual([true, false, true]);
});

describe('calendar options', () => {
  // Built before `beforeEach` sets the clock, so its selectable range starts on the real current
  // day. Use it only for titles and holidays; a test of the range must build its own options.
  const stay = CalendarOptionsUtils.prepareOptions('range', ['2024-03-06', '2024-03-08']);

  it('allow the year from today on, both ends included', () => {
    const options = CalendarOptionsUtils.prepareOptions('single');
    const days = ['2024-03-04', '2024-03-05', '2025-03-05', '2025-03-06'];
    expect(days.map(day => options.disabledFunc!(dayjs(day)))).toEqual([true, false, false, true]);
    expect(options.selectedRange).toBeUndefined();
  });

  // The flag comes from the entry of that year, not from the name: 除夕 is a day off in 2023, but
  // not in 2024. A day without an entry gets an empty name and false.
  it.each([
    ['2024-10-01', '国庆节', true],
    ['2024-10-12', '班', false],
    ['2024-02-09', '除夕', false],
    ['2023-01-21', '除夕', true],
    ['2024-03-02', '', false],
    ['2025-10-01', '', false],
  ])('label %s with "%s"', (day, name, holiday) => {
    expect(stay.topTitleFunc!(dayjs(day))).toBe(name);
    expect(stay.isHolidayFunc!(dayjs(day))).toBe(holiday);
  });

  it('label the first and last day of stays and flights', () => {
    // The date passed here doesn't matter, because these labels depend only on `isStart`.
    const titles = (options: typeof stay) =>
      [true, false].map(isStart => options.bottomTitleFunc!(dayjs(), isStart));
    expect(titles(stay)).toEqual(['入住', '离店']);
    const { prepareCalendarOptions } = FlightCalendarOptionsUtils;
    expect(titles(prepareCalendarOptions(['2024-03-06', '2024-03-08'], true))).toEqual(['去程', '返程']);
    const oneWay = prepareCalendarOptions(['2024-03-06', '2024-03-08'], false);
    expect(titles(oneWay)).toEqual(['', '']);
    expect(oneWay).toMatchObject({
      pickMode: 'single',
      selectedRange: { from: '2024-03-06', to: '2024-03-06' },
    });
  });
});
