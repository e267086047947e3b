/*
 * Builds the form for an employee record, keeps its document fields in step with the chosen
 * document type, fills it from a loaded employee and turns it into a request. `followDocument`
 * subscribes before `fillEmployeeForm` runs, so the filled values already pass through its rules.
 * The form itself is the state these functions share.
 */
import { FormControl, FormGroup, ValidatorFn } from '@angular/forms';
import { Subscription, distinctUntilChanged, startWith } from 'rxjs';
import type { EmployeeDoc, LoginUser } from '@app/core/session/records';
import { DocType } from '@app/core/constants/documents';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { trimmed } from '@app/shared/format/forms/blanks';
import { AppValidators } from '@app/shared/format/forms/app-validators';
import { FormValidators } from '@app/shared/format/forms/form-validators';
import { englishName } from '@app/shared/format/names/name-rules';
import { factsOfNumber, getDocNoError, isIdCardType } from '@app/shared/format/documents/traveller-documents';
import type { EmployeePerfectRequest } from '../employee-confirm-http.service';

const { required, mobile, email, idcard, otherCard } = FormValidators;

/**
 * With `nonNullable`, a reset without a value goes back to the initial text instead of null, so
 * the value type stays string.
 */
const field = (value = '', ...validators: ValidatorFn[]) =>
  new FormControl(value, { nonNullable: true, validators });

export function newEmployeeForm() {
  return new FormGroup({
    employeeId: field('', required),
    surnameEn: field(),
    givenNameEn: field(),
    birthday: field('', required),
    mobile: field('', required, mobile),
    email: field('', email),
    docType: field('IdCard', required),
    docNo: field('', required, idcard),
    expiredDate: field(),
    gender: field('', required),
  });
}

export type EmployeeForm = ReturnType<typeof newEmployeeForm>;

function numberRuleOf(docType: string): ValidatorFn {
  if (isIdCardType(docType)) return idcard;
  if (docType === DocType.residenceBooklet) return ({ value }) => getDocNoError(docType, value);
  return docType === DocType.foreignCard ? AppValidators.foreignCard : otherCard;
}

/**
 * Updates the form when the user changes the document: its type decides which fields are required, and the
 * number of an ID card fills in birthday and gender.
 */
export function followDocument(form: EmployeeForm, docs: () => readonly EmployeeDoc[]): Subscription {
  const { docType, docNo, expiredDate, surnameEn, givenNameEn } = form.controls;
  // `startWith` applies the rules for the initial type at once. `distinctUntilChanged` ignores a
  // repeated type, so choosing "IdCard" twice keeps the number that the user has typed.
  const following = docType.valueChanges
    .pipe(startWith(docType.value), distinctUntilChanged())
    .subscribe(type => {
      const isIdCard = type === 'IdCard';
      for (const name of [surnameEn, givenNameEn]) {
        // Only a passport shows the fields for the English name. For other documents they are hidden, and an
        // error in a hidden field would block the form.
        name.setValidators(type === 'Passport' ? [required, englishName] : null);
        // `setValidators` doesn't check the present value again. Without this call, an old error
        // would stay after the type has changed.
        name.updateValueAndValidity();
      }
      docNo.setValidators([required, numberRuleOf(type)]);
      expiredDate.setValidators(isIdCard ? null : required);
      const doc = docs().find(entry => entry.docType === type);
      // The reset comes after the new validators are set, so the number is checked by the rule of
      // the new type. Changing from "IdCard" to "Passport" puts in the stored passport number, or
      // an empty text if there is no such document.
      docNo.reset(doc?.docNo ?? '');
      expiredDate.reset(doc?.expiredDate ?? '');
    });
  following.add(
    docNo.valueChanges.pipe(distinctUntilChanged()).subscribe(number => {
      // Angular updates the status before it emits the value, so `valid` already refers to this
      // number.
      if (docType.value === 'IdCard' && docNo.valid) form.patchValue(factsOfNumber('IdCard', number));
    }),
  );
  return following;
}

export function fillEmployeeForm(form: EmployeeForm, employee: LoginUser): void {
  const doc = employee.employeeDocs?.[0];
  // `patchValue` sets the controls in the order of these keys. `docType` must come before `docNo`
  // and `expiredDate`, because a changed type resets both. `birthday` and `gender` come earlier
  // still, so the facts from a valid ID card number win over the stored values.
  form.patchValue({
    employeeId: employee.id,
    surnameEn: employee.surnameEn ?? '',
    givenNameEn: employee.givenNameEn ?? '',
    birthday: employee.birthday ?? '',
    mobile: employee.mobile ?? '',
    email: employee.email ?? '',
    gender: employee.gender ?? '',
    docType: doc?.docType ?? 'IdCard',
    docNo: doc?.docNo ?? '',
    expiredDate: doc?.expiredDate ?? '',
  });
}

export function getEmployeePerfectForDing(form: EmployeeForm): EmployeePerfectRequest {
  const value = trimmed(form.getRawValue());
  // The two dates stand after the spread, so the formatted texts replace the ones from the form.
  return {
    ...value,
    birthday: DateUtils.getYearMmDd(value.birthday),
    expiredDate: DateUtils.getYearMmDd(value.expiredDate),
  };
}
