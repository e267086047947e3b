/*
 * Checks the limits of the opening hours and of the minimum time before departure, with the clock
 * set to fixed moments.
 */
import { TrainBookingHelper } from './train-booking-helper';

afterEach(() => void vi.useRealTimers());

const closed = '不在预订时间(06:00:00-23:00:00)范围内';
const tooLate = '发车30分钟以内无法订票';

// A time equal to the start is closed but one equal to the end is open, because "05:00" sorts
// before "05:00:00".
it.each([
  ['05:00:00', '01:00:00', '04:59 05:00 01:01', '05:01 12:00 23:59 00:00 01:00'],
  ['05:00:00', '00:00:00', '04:59 05:00 00:01', '05:01 12:00 23:59 00:00'],
  ['00:00:00', '23:30:00', '23:31', '00:01 23:30'],
])("from %s to %s, trains can't be booked at %s, but at %s", (start, end, closedAt, openAt) => {
  const isOpen = (time: string) => TrainBookingHelper.isBetween(time, start, end);
  expect(closedAt.split(' ').filter(isOpen)).toEqual([]);
  expect(openAt.split(' ').filter(isOpen)).toEqual(openAt.split(' '));
});

// At 10:00:00, a 10:30 train is exactly 30 minutes away and can be booked; one second later it
// can't.
it.each([
  ['06:00:00', '12:00', closed],
  ['06:01:00', '12:00', ''],
  ['23:00:00', '23:45', ''],
  ['23:01:00', '23:45', closed],
  ['10:00:00', '10:30', ''],
  ['10:00:01', '10:30', tooLate],
  ['10:00:00', '09:00', tooLate],
])('at %s, a booking for the train at %s shows "%s"', (now, departure, message) => {
  // The offset fixes the moment in Chinese time, whatever the time zone of the computer.
  vi.useFakeTimers({ now: new Date(`2024-03-05T${now}+08:00`) });
  const result = TrainBookingHelper.checBookingDateValid('2024-03-05', '06:00:00', '23:00:00', 30, departure);
  expect(result).toEqual({ valid: !message, message });
});
