import { AbstractControl, FormArray, FormGroup } from '@angular/forms';

interface ValidationOptions {
  onlySelf?: boolean;
  emitEvent?: boolean;
}

/**
 * Shows the error messages of all invalid fields in a form. Returns whether the form is valid. The console
 * gets the names of the invalid fields after `logText`.
 */
function showErrors(control: AbstractControl, logText: string, options?: ValidationOptions): boolean {
  if (!control.invalid) return true;
  if (!(control instanceof FormGroup || control instanceof FormArray)) {
    // Some fields show their errors only when they are dirty, so Angular's `markAllAsTouched` wouldn't do.
    control.markAsDirty();
    control.markAsTouched();
    control.updateValueAndValidity(options);
    return false;
  }
  let isValid = true;
  for (const [key, member] of Object.entries<AbstractControl>(control.controls)) {
    if (showErrors(member, logText)) continue;
    console.log(logText, key);
    isValid = false;
  }
  return isValid;
}

export const FormValidationUtils = {
  validate: (control: AbstractControl, options?: ValidationOptions): boolean =>
    showErrors(control, '校验未通过项：', options),
  clearFormArray: (array: FormArray): void => array.clear(),
};

type MaybeForm = AbstractControl | null | undefined;

/** Finds a form control by its path, such as "name" or "passengers.0.name". */
function getControl(form: MaybeForm, path?: string | null): AbstractControl | null {
  if (!form || !path) {
    return form ?? null;
  }
  const [name, ...rest] = path.split('.');
  const member = form.get(name);
  return member instanceof FormArray && rest.length ? member.get(rest.slice(0, 2)) : member;
}

export const FormUtils = {
  markFormAsTouched: (form: FormGroup | FormArray): void => void showErrors(form, '未通过校验项:'),
  getControl,
  getControlValue: (form: MaybeForm, path?: string | null) => getControl(form, path)?.value ?? null,
  isControlValid: (form: MaybeForm, path?: string | null): boolean => getControl(form, path)?.valid ?? true,
  controlHasError(form: MaybeForm, error: string, path?: string | null): boolean {
    const control = getControl(form, path);
    return !!control?.touched && control.hasError(error);
  },
};
