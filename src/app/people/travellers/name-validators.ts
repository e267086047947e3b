import { AbstractControl, ValidatorFn } from '@angular/forms';

function isEmptyInputValue(value: unknown): boolean {
  return value === null || value === undefined || (value as { length?: number }).length === 0;
}

export const NameValidators = {
  isEmptyInputValue,
  /** An empty name is valid here: the `required` validator reports it. */
  isNameValid:
    (pattern: RegExp): ValidatorFn =>
    ({ value }: AbstractControl) =>
      isEmptyInputValue(value) || pattern.test(value.trim()) ? null : { name: { valid: false } },
};
