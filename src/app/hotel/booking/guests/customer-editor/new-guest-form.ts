import { type AbstractControl, type ValidatorFn } from '@angular/forms';
import { DocType } from '@app/core/constants';
import {
  type EmployeeForm,
  addRequestOf,
  newEmployeeForm,
} from '@app/people/colleagues/employee-info-editor/employee-form';
import { isIdentityCardNo } from '@app/shared/format/documents/document-numbers';
import { removeEmptyFields } from '@app/shared/format/empty-fields';
import { required } from '@app/shared/format/forms/blanks';

/** Accepts an empty document number, but an identity card number must be valid. */
export const idCardIfAny =
  (docType: AbstractControl<string>): ValidatorFn =>
  ({ value }) =>
    value && docType.value === DocType.idCard && !isIdentityCardNo(value) ? { idcard: true } : null;

/**
 * The form to create a colleague as a hotel guest. Requires only the name and the department, not the gender,
 * birthday and document number.
 */
export function newGuestForm(): EmployeeForm {
  const form = newEmployeeForm();
  const { docType, docNo, gender, birthday } = form.controls;
  for (const control of [gender, birthday]) control.removeValidators(required);
  docNo.setValidators(idCardIfAny(docType));
  for (const control of [gender, birthday, docNo]) control.updateValueAndValidity();
  return form;
}

/** The request that creates the colleague, without empty fields. */
export function newGuestRequest(form: EmployeeForm, isChinese: boolean) {
  const { employeeDocs, ...fields } = addRequestOf(form, isChinese);
  const [{ docNo, docType }] = employeeDocs;
  // The form starts with an identity card: `docTypeName` is 身份证. If the user chooses another kind of
  // document, only `docType` changes. `docTypeName` is then wrong, so the request never contains it.
  const sent = removeEmptyFields({ ...fields, docTypeName: '' });
  return { ...sent, employeeDocs: docNo ? [{ docNo, docType }] : [] };
}
