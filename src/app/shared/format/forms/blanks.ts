import { type ValidatorFn, Validators } from '@angular/forms';

/** Blanks alone say nothing. */
export const isBlank = (value: unknown): boolean => typeof value === 'string' && !value.trim();

/** In place of the framework's rule of this name, which is content with blanks. */
export const required: ValidatorFn = control =>
  // eslint-disable-next-line no-restricted-properties
  Validators.required(control) ?? (isBlank(control.value) ? { required: true } : null);

/** A number as people paste it: with blanks, and the invisible marks that other apps put around it. */
export const withoutBlanks = (text: string): string => text.replace(/[\s\p{Cf}]/gu, '');

/** The fields of a form without the blanks that keyboards add after a word; ids may be numbers. */
export const trimmed = <T extends object>(fields: T): T =>
  Object.fromEntries(
    Object.entries(fields).map(([key, value]) => [key, typeof value === 'string' ? value.trim() : value]),
  ) as T;
