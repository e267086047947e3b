/*
 * Checks how cabins are filtered, sorted and split into tabs for corporate and government users.
 * Cabins and results are both written as short texts, so a case reads as one line.
 */
import type { BunkInfo } from '../../shared/flight-records';
import { corporateGroups, governmentGroups } from './cabins';

/** "Y800/1000" is an economy cabin: the passenger pays 800 yuan, but the fare on the ticket is 1000 yuan. */
const cabin = (text: string): BunkInfo => {
  // "Y700/1000" gives 700 paid and 1000 printed; "Y900" gives 900 for both.
  const [factBunkPrice, bunkPrice = factBunkPrice] = text.slice(1).split('/').map(Number);
  return { id: text, bunkCode: text, bunkType: text[0], adultPrice: { factBunkPrice, bunkPrice } };
};
const shown = (groups: ReturnType<typeof governmentGroups>) =>
  groups.map(({ label, cabins }) => `${label}:${cabins.map(({ id }) => id).join(' ')}`).join(' | ');

// W cabins belong to neither corporate tab: W1200 disappears when there are two tabs, but W800
// stays in the single untitled group.
it.each([
  [
    'economy and business class',
    'Y900 F3000 Y700 W1200 C2000',
    'Y,W,C,F',
    -1,
    '经济舱:Y700 Y900 | 公务舱/头等舱:C2000 F3000',
  ],
  ['one group without a title if there is no business class', 'Y900 W800', 'Y,W,C,F', -1, ':W800 Y900'],
  ['only economy class after a search for it', 'Y900 C2000', 'Y', -1, ':Y900'],
  ['no cheaper cabins for the change of a ticket for 800', 'Y799 Y800 Y900', 'Y,W,C,F', 800, ':Y800 Y900'],
])('groups corporate cabins: %s', (_case, bunks, option, minPrice, expected) => {
  expect(shown(corporateGroups(bunks.split(' ').map(cabin), option, minPrice))).toBe(expected);
});

it('groups government cabins by the printed price without changing the flight', () => {
  const bunks = ['W1200', 'Y700/1000', 'Y900/900', 'F3000', 'C2000'].map(cabin);
  expect(shown(governmentGroups(bunks))).toBe('经济舱:Y900/900 Y700/1000 | 公务舱/头等舱:W1200 C2000 F3000');
  // The input still starts with W1200; sorting it in place would have moved Y900/900 to the front.
  expect(bunks[0].id).toBe('W1200');
  expect(shown(governmentGroups([cabin('C2000')]))).toBe('经济舱: | 公务舱/头等舱:C2000');
});
