import type { ValidatorFn } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { isBlank } from '../forms/blanks';

/** Letters, and blanks between them. An empty name passes: whether one is needed is another question. */
export const isEnglishName: ValidatorFn = ({ value }) =>
  isBlank(value) || AppRegex.pureEN.test(value) ? null : { en: true };

/** Characters, and letters for the rare ones. Blanks around them don't show, and aren't sent. */
export const isChineseName: ValidatorFn = ({ value }) =>
  !value?.trim() || AppRegex.pureCN.test(value.trim()) ? null : { pattern: true };
