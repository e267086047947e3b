/*
 * Checks the functions that turn codes, numbers and times into texts for the user. The helper
 * `cases` makes one test of each table row, which holds the arguments of the function and then the
 * expected result.
 */
import { cardNoText, chineseNumeral, cutText, maskDocNo, maskMobile } from './text-masks';
import { countdownText, payCountdownText } from './dates/countdown-text';
import {
  bunkName,
  cityOfRoute,
  discountText,
  seatsLeftText,
  tripTypeText,
  verifyStateOf,
} from './flight/flight-labels';
import { mealText, suggestionKindName } from './hotel/hotel-labels';

const cases = <Arguments extends unknown[]>(
  name: string,
  rule: (...args: Arguments) => unknown,
  rows: [...Arguments, unknown][],
) =>
  it.each(rows)(`${name} %j`, (...row) => {
    // Since the last item is the expected result, a row has to fill in an optional argument that
    // it leaves out, as in [5, undefined, '剩5张'].
    expect(rule(...(row.slice(0, -1) as Arguments))).toEqual(row.at(-1));
  });

// A text of ten digits, or one with a letter at the end, isn't masked.
cases('masks the mobile number', maskMobile, [
  ['13812345678', '138****5678'],
  ['1381234567', '1381234567'],
  ['1381234567x', '1381234567x'],
  [null, ''],
]);

// A number with fewer than four characters is shown whole after the stars.
cases('masks the document number', maskDocNo, [
  ['E12345678', '****5678'],
  ['123', '****123'],
]);

cases('groups the digits of a card number', cardNoText, [
  ['6222 0212-3456 7890', false, '6222 0212 3456 7890'],
  ['6222021234567890123', false, '6222 0212 3456 7890 123'],
  ['7890', true, '******** 7890'],
]);

cases('cuts a long text', cutText, [
  ['八个字符刚好不切', 8, true, '八个字符刚好不切'],
  ['九个字符就要被切掉', 8, false, '九个字符就要被切'],
  ['九个字符就要被切掉', 8, true, '九个字符就要被切...'],
]);

cases('writes a number as a Chinese numeral', chineseNumeral, [
  [10, '十'],
  [0, ''],
  [11, ''],
]);

// Fractions of a second are cut off, not rounded. Hours appear from 3600 seconds on, without a
// leading zero.
cases('formats the remaining time', countdownText, [
  [65.9, '01:05'],
  [3600, '1:00:00'],
  [3725, '1:02:05'],
  [0, '00:00'],
]);

// Unlike the text above, this one pads the hours to two digits and ends with a blank.
cases('formats the remaining time for a payment', payCountdownText, [
  [59, '00:59 '],
  [3599, '59:59 '],
  [3600, '01:00:00 '],
  [3725, '01:02:05 '],
]);

cases('names the cabin', bunkName, [
  ['W', '超级经济舱'],
  ['B', 'B'],
]);

// The threshold is inclusive and 5 by default. 0 is a known number and gets a text, but null
// doesn't.
cases('shows how many seats are left', seatsLeftText, [
  [5, undefined, '剩5张'],
  [6, undefined, null],
  [9, 9, '剩9张'],
  [0, undefined, '剩0张'],
  [null, undefined, null],
]);

cases('names the discount', discountText, [
  [10, '全价'],
  [12, '全价'],
  [8.5, '8.5折'],
  [3, '3.0折'],
  [0, ''],
  ['特惠', '特惠'],
]);

// The index matters only for a round trip: a one-way flight reads 单程 even with index 1, and it
// drops the prefix.
cases('names the direction of a flight', tripTypeText, [
  [false, 1, '第一程', '单程'],
  [true, 0, undefined, '去程'],
  [true, 1, '改签', '改签返程'],
]);

cases('reads a city from a route', cityOfRoute, [
  ['上海-东京', 'arrival', '东京'],
  ['上海', 'departure', '上海'],
  ['上海', 'arrival', ''],
]);

// None means that the time is over, while an unknown status keeps waiting under its own name.
cases('shows the state of a passenger verification', verifyStateOf, [
  [undefined, { text: '核验中...', type: 'WaitVerify' }],
  [{ verifyStatus: 'None' }, { text: '核验超时', type: 'TimeOut' }],
  [{ verifyStatus: 'Else' }, { text: '核验中...', type: 'Else' }],
]);

cases('names the type of a hotel search suggestion', suggestionKindName, [
  ['MetroStation', '地铁'],
  ['Island', 'Island'],
]);

const breakfast = { code: '1', nameCn: '早餐' };
cases('names the meals of a room', mealText, [
  [{ mealAmountKnown: true, mealAmount: 2 }, breakfast, '早餐 x 2 份'],
  [{ mealAmountKnown: true, mealAmount: 0 }, breakfast, '早餐'],
  [{ mealAmount: 2 }, breakfast, '早餐'],
  [{ mealAmount: 2 }, undefined, ''],
]);
