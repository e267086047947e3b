import { AbstractControl, FormControl, FormGroup, ValidatorFn, Validators } from '@angular/forms';
import { AppRegex, DocType } from '@app/core/constants';
import { AppValidators } from '@app/shared/format/forms/app-validators';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { DocRules } from '@app/shared/format/documents/doc-rules';
import { chineseName, englishName } from '@app/shared/format/names/name-rules';
import { factsOfNumber } from '@app/shared/format/documents/traveller-documents';
import { required, trimmed } from '@app/shared/format/forms/blanks';

const text = (value = '', ...validators: ValidatorFn[]) =>
  new FormControl(value, { nonNullable: true, validators });

export function newEmployeeForm() {
  const form = new FormGroup({
    name: text(),
    surename: text(),
    givenname: text(),
    departmentName: text('', required),
    departmentId: text('', required),
    mobile: text('', Validators.pattern(AppRegex.mobile)),
    docType: text(DocType.idCard),
    docTypeName: text('身份证'),
    docNo: text('', ...docNoRules(DocType.idCard)),
    gender: text('', required),
    birthday: text('', required),
    nationality: text(),
    docExpiredDate: text(),
    projectId: text(),
    projectName: text(),
    approvalId: text(),
    approvalNo: text(),
  });
  applyNameRules(form, true);
  return form;
}

export type EmployeeForm = ReturnType<typeof newEmployeeForm>;

function docNoRules(docType: string): ValidatorFn[] {
  if (DocRules.isIdCardType(docType)) return [required, AppValidators.idcard];
  return docType === DocType.foreignCard ? [required, AppValidators.foreignCard] : [required];
}

function setRules(control: AbstractControl, rules: ValidatorFn[]): void {
  control.setValidators(rules);
  control.updateValueAndValidity();
}

/** Makes the department optional, for organisations that have no departments. */
export function waiveDepartment({ controls }: EmployeeForm): void {
  for (const control of [controls.departmentId, controls.departmentName]) setRules(control, []);
}

/** Requires the name only in the chosen language. Text in the other name fields is kept. */
export function applyNameRules(form: EmployeeForm, isChinese: boolean): void {
  const { name, surename, givenname } = form.controls;
  const chinese = [required, Validators.minLength(2), chineseName];
  const english = [required, englishName];
  setRules(name, isChinese ? chinese : []);
  setRules(surename, isChinese ? [] : english);
  setRules(givenname, isChinese ? [] : english);
}

/** Called when the user selects another kind of document: clears the old number and expiry date. */
export function applyDocType(form: EmployeeForm, docType: string): void {
  const { docNo, docExpiredDate } = form.controls;
  docNo.setValidators(docNoRules(docType));
  docNo.reset();
  docExpiredDate.reset();
  DocRules.applyDocFieldRules(form, docType);
  // The new kind of document may show these fields for the first time, so they start without error messages.
  form.controls.birthday.markAsUntouched();
  form.controls.gender.markAsUntouched();
  // The text field returns the cleared number a moment later, and marks it as touched.
  queueMicrotask(() => docNo.markAsUntouched());
}

export function fillFromDocNo(form: EmployeeForm): void {
  const { docType, docNo } = form.getRawValue();
  form.patchValue(factsOfNumber(docType, docNo));
}

const errorTexts: Record<string, string> = {
  required: '必填项',
  minlength: '最少两个字',
  en: '只能输入英文',
  idcard: '请输入正确的证件号',
  foreignCard: '请输入正确的证件号',
};

/**
 * The error messages of a form field, or an empty text if the user hasn't left the field yet. `pattern` is the
 * message for a wrong format.
 */
export function errorTextOf(control: AbstractControl, pattern = '格式错误'): string {
  return Object.entries({ ...errorTexts, pattern })
    .filter(([key]) => control.touched && control.hasError(key))
    .map(([, text]) => text)
    .join(',');
}

/**
 * Builds the request that creates the colleague. The gateway expects name and document twice: as form fields,
 * and in the format of employee records.
 */
export function addRequestOf(form: EmployeeForm, isChinese: boolean) {
  const fields = trimmed(form.getRawValue());
  const { name, docNo, docType, docExpiredDate, nationality } = fields;
  const [surname, givenName] = isChinese
    ? [name.slice(0, 1), name.slice(1)]
    : [fields.surename, fields.givenname];
  return {
    ...fields,
    surename: surname,
    givenname: givenName,
    ...(isChinese
      ? { surnameCn: surname, givenNameCn: givenName }
      : { surnameEn: surname, givenNameEn: givenName }),
    birthday: DateUtils.getYearMmDd(fields.birthday),
    // The hidden country field may still have the value of another kind of document.
    nationality: DocRules.isDocFieldVisible(docType, 'nationality') ? nationality : '',
    employeeDocs: [{ docNo, docType, expiredDate: DateUtils.getYearMmDd(docExpiredDate) || null }],
    wasGreenChannel: false,
  };
}
