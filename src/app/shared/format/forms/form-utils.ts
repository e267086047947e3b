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

/** Marks the invalid fields below a control, so that their messages show; returns whether all are valid. */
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

/** The path is a field's name, or the name of an array, an index and a field's name: "passengers.0.name". */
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
