import { AbstractControl, ValidatorFn } from '@angular/forms';

function isEmptyInputValue(value: unknown): boolean {
  return value === null || value === undefined || (value as { length?: number }).length === 0;
}

/** Validators of travellers' names, built on the name patterns of `AppRegex`. */
export const NameValidators = {
  isEmptyInputValue,
  /** An empty name passes: `required` checks that. */
  isNameValid:
    (pattern: RegExp): ValidatorFn =>
    ({ value }: AbstractControl) =>
      isEmptyInputValue(value) || pattern.test(value.trim()) ? null : { name: { valid: false } },
};
