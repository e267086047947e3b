import { type GuestSlots, resized, withAll, withEdited, withOne } from './guest-slots';
import { roomCountsOf } from './room-count/room-counts';

interface Guest {
  id: string;
  project?: string;
}
const [lin, zhou, xu]: Guest[] = [{ id: 'lin' }, { id: 'zhou' }, { id: 'xu' }];
const edited: Guest = { id: 'zhou', project: 'P1' };
type Slots = GuestSlots<Guest>;

it.each<[string, Slots, Slots]>([
  ['fewer rooms lose the last guests', resized([lin, zhou, xu], 1), [lin]],
  ['but the empty one first', resized([undefined, lin, undefined, zhou], 2), [lin, zhou]],
  ['more rooms are empty', resized([lin], 3), [lin, undefined, undefined]],
  ['a list fills all rooms, and keeps what was changed', withAll([lin, edited], [zhou, xu]), [edited, xu]],
  ['a list never fills more than there are', withAll([undefined], [lin, zhou]), [lin]],
  ['nobody is picked twice', withAll([undefined, undefined], [lin, lin]), [lin, undefined]],
  ['one guest takes the tapped room', withOne([undefined, undefined], lin, 1), [undefined, lin]],
  ['or the first empty one', withOne([lin, undefined], zhou, 0), [lin, zhou]],
  ['also when the tapped one is gone', withOne([undefined], lin, 4), [lin]],
  ['or stays out', withOne([lin], zhou, 0), [lin]],
  ['nobody has two rooms', withOne([edited, undefined], zhou, 1), [edited, undefined]],
  ['an edited guest keeps the room', withEdited([lin, zhou], edited), [lin, edited]],
  ['an unknown one gets none', withEdited([lin, undefined], edited), [lin, undefined]],
])('guest slots: %s', (_, slots, expected) => expect(slots).toEqual(expected));

it.each([
  [{ roomCount: 8 }, [1, 2, 3, 4, 5]],
  [{ roomCount: 10, roomCountMin: 2, roomCountMax: 3 }, [2, 3]],
  [{ roomCount: 2 }, [1, 2]],
  [{ roomCount: 1, roomCountMin: 2 }, []],
  [{ roomCount: null }, []],
])('rooms that can be booked for %o', (plan, counts) => expect(roomCountsOf(plan)).toEqual(counts));
