/*
 * Checks the pure functions that assign guests to rooms, and the room counts a user can choose
 * from. Each row calls its function while the table is built, so the test body only compares the
 * finished result with the expected slots.
 */
import { type GuestSlots, resized, withAll, withEdited, withOne } from './guest-slots';
import { roomCountsOf } from './room-count/room-counts';

interface Guest {
  id: string;
  project?: string;
}
const [lin, zhou, xu]: Guest[] = [{ id: 'lin' }, { id: 'zhou' }, { id: 'xu' }];
/**
 * Has the id of `zhou` but other data, so a result shows which of the two objects was kept. In
 * `withAll([lin, edited], [zhou, xu])` the id is already known, so `edited` stays, `xu` is added
 * and `lin` drops out.
 */
const edited: Guest = { id: 'zhou', project: 'P1' };
type Slots = GuestSlots<Guest>;

it.each<[string, Slots, Slots]>([
  ['fewer rooms remove the last guests', resized([lin, zhou, xu], 1), [lin]],
  ['fewer rooms remove the empty ones first', resized([undefined, lin, undefined, zhou], 2), [lin, zhou]],
  ['added rooms are empty', resized([lin], 3), [lin, undefined, undefined]],
  [
    'the chosen guests fill all rooms, and edited guests keep their changes',
    withAll([lin, edited], [zhou, xu]),
    [edited, xu],
  ],
  ['more guests than rooms fill only the rooms that there are', withAll([undefined], [lin, zhou]), [lin]],
  [
    'a guest who is chosen twice gets one room',
    withAll([undefined, undefined], [lin, lin]),
    [lin, undefined],
  ],
  ['a chosen guest gets the tapped room', withOne([undefined, undefined], lin, 1), [undefined, lin]],
  [
    'a chosen guest gets the first empty room if the tapped one is taken',
    withOne([lin, undefined], zhou, 0),
    [lin, zhou],
  ],
  [
    'a chosen guest gets the first empty room if the tapped one no longer exists',
    withOne([undefined], lin, 4),
    [lin],
  ],
  ['a chosen guest gets no room if all are taken', withOne([lin], zhou, 0), [lin]],
  ['a guest who has a room gets no second one', withOne([edited, undefined], zhou, 1), [edited, undefined]],
  ['an edited guest keeps the room', withEdited([lin, zhou], edited), [lin, edited]],
  ['an edited guest who had no room gets none', withEdited([lin, undefined], edited), [lin, undefined]],
])('guest slots: %s', (_, slots, expected) => expect(slots).toEqual(expected));

// Even 8 available rooms offer no more than 5. A minimum above the available number, or no number,
// leaves an empty list.
it.each([
  [{ roomCount: 8 }, [1, 2, 3, 4, 5]],
  [{ roomCount: 10, roomCountMin: 2, roomCountMax: 3 }, [2, 3]],
  [{ roomCount: 2 }, [1, 2]],
  [{ roomCount: 1, roomCountMin: 2 }, []],
  [{ roomCount: null }, []],
])('rooms that can be booked for %o', (plan, counts) => expect(roomCountsOf(plan)).toEqual(counts));
