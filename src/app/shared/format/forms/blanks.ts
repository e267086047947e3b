import { type ValidatorFn, Validators } from '@angular/forms';

export const isBlank = (value: unknown): boolean => typeof value === 'string' && !value.trim();

/** Reports an empty field. Use this instead of `Validators.required`, which accepts a text of blanks. */
export const required: ValidatorFn = control =>
  // eslint-disable-next-line no-restricted-properties
  Validators.required(control) ?? (isBlank(control.value) ? { required: true } : null);

/** Removes blanks and invisible characters. Numbers copied from other apps often contain them. */
export const withoutBlanks = (text: string): string => text.replace(/[\s\p{Cf}]/gu, '');

/**
 * Removes the blanks that the pinyin keyboard of iPhones puts between syllables. They stay in the text if the
 * user keeps the letters, and can hardly be seen.
 */
export const withoutSyllableBlanks = (text: string): string => text.replace(/\u2006/g, '');

/** Removes blanks at both ends of all texts in a record. Some phone keyboards add a blank after each word. */
export const trimmed = <T extends object>(fields: T): T =>
  Object.fromEntries(
    Object.entries(fields).map(([key, value]) => [key, typeof value === 'string' ? value.trim() : value]),
  ) as T;
