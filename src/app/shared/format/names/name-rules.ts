import type { ValidatorFn } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { isBlank } from '../forms/blanks';
import { withoutDots } from './printed-text';

/**
 * Accepts letters with blanks between them. An empty name is valid here: the `required` validator reports it.
 */
export const englishName: ValidatorFn = ({ value }) =>
  isBlank(value) || AppRegex.pureEN.test(value) ? null : { en: true };

const chineseAfter =
  (start: string): ValidatorFn =>
  ({ value }) =>
    !value?.trim() || AppRegex.pureCN.test(start + withoutDots(value.trim())) ? null : { pattern: true };

/**
 * Accepts Chinese characters with dots between them, and letters in place of rare characters. Ignores blanks
 * at both ends, which are removed before the name is sent.
 */
export const chineseName = chineseAfter('');

/** Accepts "YAN", too: with a surname before it, as in "王YAN", it is a valid Chinese name. */
export const chineseGivenName = chineseAfter('王');
