import type { ValidatorFn } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { isBlank } from '../forms/blanks';
import { withoutDots } from './printed-text';

/** Letters, and blanks between them. An empty name passes: `required` checks that. */
export const isEnglishName: ValidatorFn = ({ value }) =>
  isBlank(value) || AppRegex.pureEN.test(value) ? null : { en: true };

const isChineseAfter =
  (start: string): ValidatorFn =>
  ({ value }) =>
    !value?.trim() || AppRegex.pureCN.test(start + withoutDots(value.trim())) ? null : { pattern: true };

/**
 * Chinese characters, dots between them, and letters for rare characters. Blanks around the name are ignored,
 * as they aren't sent.
 */
export const isChineseName = isChineseAfter('');

/** The same for a given name, which may be letters alone: "YAN" for "䶮". */
export const isChineseGivenName = isChineseAfter('王');

/** The hint for users whose name `isChineseName` refuses. */
export const chineseNameHint = '“·”可不填，生僻字用拼音';
