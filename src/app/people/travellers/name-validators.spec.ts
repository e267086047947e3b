/*
 * Feeds sample names to the validator that `isNameValid` builds for each pattern. No `TestBed` is
 * needed, as a validator is a plain function of a control.
 */
import { FormControl } from '@angular/forms';
import { AppRegex } from '@app/core/constants';
import { NameValidators } from './name-validators';

it.each([
  [AppRegex.cnName, '', true],
  [AppRegex.cnName, null, true],
  [AppRegex.cnName, '李a1', true],
  [AppRegex.cnName, ' 李 ', true],
  [AppRegex.cnName, 'a李', false],
  [AppRegex.enName, 'VAN DYKE', true],
  [AppRegex.enName, 'A'.repeat(50), true],
  [AppRegex.enName, 'A'.repeat(51), false],
  [AppRegex.enName, 'JEAN-LUC', false],
])('the pattern %s accepts %j: %s', (pattern, value, passes) => {
  // The value is trimmed before the pattern sees it, which is why the name with spaces around it
  // passes. Null skips the pattern altogether. The 50 and 51 letters mark the upper limit of
  // `enName`.
  const errors = NameValidators.isNameValid(pattern)(new FormControl(value));
  expect(errors).toEqual(passes ? null : { name: { valid: false } });
});
