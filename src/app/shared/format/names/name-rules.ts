import type { ValidatorFn } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { isBlank } from '../forms/blanks';
import { withoutDots } from './printed-text';

/** Letters, and blanks between them. An empty name passes: whether one is needed is another question. */
export const isEnglishName: ValidatorFn = ({ value }) =>
  isBlank(value) || AppRegex.pureEN.test(value) ? null : { en: true };

const isChineseAfter =
  (start: string): ValidatorFn =>
  ({ value }) =>
    !value?.trim() || AppRegex.pureCN.test(start + withoutDots(value.trim())) ? null : { pattern: true };

/** Characters with their dots, and letters for the rare ones. Blanks around them don't show, and aren't sent. */
export const isChineseName = isChineseAfter('');

/** The same behind a surname: the given name "䶮" is letters alone. */
export const isChineseGivenName = isChineseAfter('王');

/** For whoever has a name that the rule above refuses. */
export const chineseNameHint = '“·”可不填，生僻字用拼音';
