/*
 * Checks the seat rows shown for a class and the choice left after a series of taps.
 */
import { seatRowsOf, toggleSeat } from './seat-wishes';

it.each([
  ['secondSeat', 2, ['窗ABC过道DF窗', '窗ABC过道DF窗']],
  ['businessSeat', 1, ['窗AC过道F窗']],
  ['hardSleeper', 2, []],
])('class %s with %i passengers shows the seats %j', (seatType, count, rows) => {
  expect(seatRowsOf(seatType, count).map(row => row.map(({ name }) => name).join(''))).toEqual(rows);
});

// In the last case, 1A and 1B fill both places, the second 1A removes the first, and 2F joins 1B.
it.each([
  ['1A 1C', 1, '1C'],
  ['1A 1B 2F', 2, '1A 2F'],
  ['1A 1A', 2, ''],
  ['1A 1B 1A 2F', 2, '1B 2F'],
])('tapping %s with %i passengers chooses "%s"', (taps, count, wishes) => {
  const chosen = taps.split(' ').reduce<string[]>((seats, seat) => toggleSeat(seats, seat, count), []);
  expect(chosen.join(' ')).toBe(wishes);
});
