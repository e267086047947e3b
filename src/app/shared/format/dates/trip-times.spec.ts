/*
 * Pins down the texts and day counts shown for trips, from the word for a day to flight routes and
 * their durations. Only the group for day words fixes the clock, since `dayWord` compares with the
 * current day in China. The segments further down feed both the route texts and the sums of
 * minutes.
 */
import { CommonUtils } from '../common-utils';
import { dateText, daysOfTrip, dayWord, timeBetween, trainCrossDays } from './day-text';
import { routeText, stayDurationText, totalDurationText } from '../flight/flight-routes';

describe('the word for a day', () => {
  // Tuesday in China. Only `Date` is faked, which is what `chineseToday` reads.
  beforeEach(() => vi.useFakeTimers({ now: new Date('2024-03-05T10:00:00+08:00'), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  it.each([
    ['2024-03-05 23:30', '今天'],
    ['2024-03-06', '明天'],
    ['2024-03-07', '后天'],
    ['2024-03-08', '周五'],
    ['2024-03-04 23:30', '周一'],
    [null, ''],
  ])('%s is %s', (date, word) => expect(dayWord(date)).toBe(word));
});

it.each([
  ['2024-03-05 08:30', 'YYYY[年]MMMDo HH:mm', '2024年3月5日 08:30'],
  ['2024-03-05 08:30', 'MM月DD日', '03月05日'],
  ['', undefined, ''],
  [undefined, undefined, ''],
])('formats %s as %s', (date, format, text) => expect(dateText(date, format)).toBe(text));

// The difference is cut to whole minutes, so 59 seconds count as 0 and give an empty text, just
// like a missing end.
it.each([
  ['2024-03-05 08:00', '2024-03-05 08:00', true, ''],
  ['2024-03-05 08:00:00', '2024-03-05 08:00:59', true, ''],
  ['2024-03-05 08:00', '2024-03-05 10:15', false, '2h15m'],
  ['2024-03-05 08:00', '2024-03-05 09:00', true, '约1小时'],
  ['2024-03-05 08:00', null, true, ''],
])('shows the time from %s to %s', (start, end, chinese, text) =>
  expect(timeBetween(start, end, chinese)).toBe(text),
);

// Midnights count, not hours: 22:10 plus 130 minutes is 00:20 on the next day, so the train
// crosses one day.
it('counts the calendar days of a trip', () => {
  expect(CommonUtils.countCrossDays('2023-12-31 23:00', '2024-01-01 01:00')).toBe(1);
  expect(daysOfTrip('2024-03-05', '2024-03-05')).toBe(1);
  expect(daysOfTrip('2023-12-30', '2024-01-02')).toBe(4);
  expect(trainCrossDays({ fromTime: '22:10', runTimeSpan: '130' }, '2024-02-28')).toBe(1);
  expect(trainCrossDays({ fromTime: '22:10', runTimeSpan: '' }, '2024-02-28')).toBe(0);
});

const end = (cityName: string, date: string, time: string) => ({
  cityName,
  date,
  time,
  dateTime: `${date} ${time}`,
});
const segments = [
  {
    departure: end('上海', '2024-03-05', '08:00'),
    arrival: end('东京', '2024-03-05', '11:00'),
    duration: 120,
  },
  {
    departure: end('东京', '2024-03-05', '12:20'),
    arrival: end('西雅图', '2024-03-05', '22:20'),
    duration: 600,
    stops: [{ stayTime: 45 }],
  },
  {
    departure: end('西雅图', '2024-03-06', '00:20'),
    arrival: end('纽约', '2024-03-06', '05:20'),
    duration: 300,
  },
];

it.each([
  ['three flights', '2024-03-05  上海-纽约(中转东京,西雅图)', segments],
  ['one flight', '2024-03-05  上海-东京', segments.slice(0, 1)],
  ['no flights', '', []],
])('a route with %s shows as "%s"', (_name, text, parts) =>
  expect(routeText({ segments: parts })).toBe(text),
);

// On the ground: 80 minutes in 东京, 120 in 西雅图 and the stop of 45 make 245, or 4h5m. The flights
// add 120 + 600 + 300 = 1020, which gives 1265 minutes, or 21h5m.
it('adds up the minutes in the air and on the ground', () => {
  const flight = { route: { segments } };
  expect(stayDurationText(flight)).toBe('4h5m ');
  expect(totalDurationText(flight)).toBe('21h5m ');
});
