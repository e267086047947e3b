/*
 * Checks how names are formatted and validated, and how cabins are filtered by their kind.
 */
import { FormControl } from '@angular/forms';
import { CommonUtils } from '../common-utils';
import { chineseGivenName, chineseName } from './name-rules';
import { NameUtils } from './name-utils';

const both = { surnameCn: '张', givenNameCn: '三', surnameEn: 'Zhang', givenNameEn: 'San' };

it.each([
  [both, false, false, '张三'],
  [both, true, true, 'ZHANG/SAN'],
  [{ ...both, givenNameCn: '' }, false, false, 'Zhang/San'],
  [{ surnameCn: '张', givenNameCn: '三' }, true, false, ''],
  [null, false, false, ''],
])('formats the name of %o', (person, preferEnglish, upperCase, expected) => {
  expect(NameUtils.getName(person, preferEnglish, upperCase)).toBe(expected);
});

it('filters cabins by a list or a text of kinds', () => {
  // The cabin without a kind must not pass any of the filters, not even the empty text.
  const bunks = ['Y', 'C', undefined].map(bunkType => ({ bunkType }));
  expect(bunks.filter(CommonUtils.filterBunk('C,F'))).toEqual([{ bunkType: 'C' }]);
  expect(bunks.filter(CommonUtils.filterBunk(['Y']))).toEqual([{ bunkType: 'Y' }]);
  expect(bunks.filter(CommonUtils.filterBunk(''))).toEqual([]);
});

// "YAN" fails as a whole name but passes as a given name, because that check puts 王 before it.
// "YAN明" fails in both.
it.each([
  ['知远', true, true],
  ['YAN', false, true],
  ['YAN明', false, false],
  ['古丽·阿卜杜', true, true],
])('"%s" is a valid Chinese name: %s, and a valid given name: %s', (name, isWhole, isGiven) => {
  const control = new FormControl(name);
  // A validator returns null for a valid value, so the negation gives true for a valid name.
  expect([!chineseName(control), !chineseGivenName(control)]).toEqual([isWhole, isGiven]);
});
