import { AbstractControl, FormArray, FormGroup } from '@angular/forms';

interface ValidationOptions {
  onlySelf?: boolean;
  emitEvent?: boolean;
}

function showInvalid(field: AbstractControl, options?: ValidationOptions): void {
  field.markAsDirty();
  field.markAsTouched();
  field.updateValueAndValidity(options);
}

/** Shows the error messages of all invalid fields in a form. Returns whether the form is valid. */
function validate(control: AbstractControl, options?: ValidationOptions): boolean {
  if (!control.invalid) {
    return true;
  }
  if (!(control instanceof FormGroup || control instanceof FormArray)) {
    showInvalid(control, options);
    return false;
  }
  let passed = true;
  for (const [key, member] of Object.entries<AbstractControl>(control.controls)) {
    if (!validate(member)) {
      console.log('校验未通过项：', key);
      passed = false;
    }
  }
  return passed;
}

export const FormValidationUtils = {
  validate,
  clearFormArray(array: FormArray): void {
    while (array.length) {
      array.removeAt(0);
    }
  },
};

function markFormAsTouched(form: FormGroup | FormArray): void {
  for (const [key, member] of Object.entries<AbstractControl>(form.controls)) {
    if (member instanceof FormGroup) {
      markFormAsTouched(member);
    } else if (member instanceof FormArray) {
      markFormAsTouched(member);
      member.markAsTouched();
      member.updateValueAndValidity();
    } else if (member.invalid) {
      console.log('未通过校验项:', key);
      showInvalid(member);
    }
  }
}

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
  markFormAsTouched,
  getControl,
  getControlValue: (form: MaybeForm, path?: string | null) => getControl(form, path)?.value ?? null,
  isControlValid: (form: MaybeForm, path?: string | null): boolean => getControl(form, path)?.valid ?? true,
  controlHasError(form: MaybeForm, error: string, path?: string | null): boolean {
    const control = getControl(form, path);
    return !!control?.touched && control.hasError(error);
  },
};
