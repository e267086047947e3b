import { type ValidatorFn, Validators } from '@angular/forms';

export const isBlank = (value: unknown): boolean => typeof value === 'string' && !value.trim();

/** In place of `Validators.required`, which accepts blanks. */
export const required: ValidatorFn = control =>
  // eslint-disable-next-line no-restricted-properties
  Validators.required(control) ?? (isBlank(control.value) ? { required: true } : null);

/** Users paste numbers with blanks, and with the invisible marks that other apps put around them. */
export const withoutBlanks = (text: string): string => text.replace(/[\s\p{Cf}]/gu, '');

/** Removes the blanks that keyboards add after a word. Only texts are trimmed; ids may be numbers. */
export const trimmed = <T extends object>(fields: T): T =>
  Object.fromEntries(
    Object.entries(fields).map(([key, value]) => [key, typeof value === 'string' ? value.trim() : value]),
  ) as T;
