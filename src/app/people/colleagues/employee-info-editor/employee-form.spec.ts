/*
 * Checks the form model for a new colleague without the page around it: which fields are required
 * for each document and name language, which error texts appear, and what the finished request
 * contains. The page normally reacts to changes of document type and number, so the tests call
 * applyDocType and fillFromDocNo themselves after patching values. Most start from one filled form
 * and change only what they examine.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ReactiveFormsModule } from '@angular/forms';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import {
  addRequestOf,
  applyDocType,
  applyNameRules,
  errorTextOf,
  newEmployeeForm,
  fillFromDocNo,
} from './employee-form';

/**
 * Digits 7 to 14 hold the birthday, 19890412, the odd 17th digit means male, and the last digit is
 * a checksum. The tests expect 1989-04-12 and Male from it.
 */
const idNumber = '320106198904122719';

/**
 * Gender and birthday are required too, but are not patched here: fillFromDocNo derives them from
 * the number.
 */
function filledForm() {
  const form = newEmployeeForm();
  form.patchValue({ name: '张三丰', departmentId: '1', departmentName: '财务部', docNo: idNumber });
  fillFromDocNo(form);
  return form;
}

// The Chinese name is split after its first character, so 张三丰 becomes 张 and 三丰. The empty expiry
// date is sent as null.
it('needs only name, department and identity number', () => {
  const form = filledForm();
  expect(form.valid).toBe(true);
  expect(addRequestOf(form, true)).toMatchObject({
    surnameCn: '张',
    givenNameCn: '三丰',
    surename: '张',
    givenname: '三丰',
    gender: 'Male',
    birthday: '1989-04-12',
    employeeDocs: [{ docType: 'IdCard', docNo: idNumber, expiredDate: null }],
    wasGreenChannel: false,
  });
});

// Several messages are joined in the order of the text table, so "a" gives the length error before
// the format error. An empty name shows only the required error, because the length rule ignores
// empty text. The last number differs from the valid one only in its check digit.
it.each([
  ['name', '', '必填项'],
  ['name', '张', '最少两个字'],
  ['name', 'a', '最少两个字,格式错误'],
  ['name', '古丽·阿卜杜', ''],
  ['mobile', '', ''],
  ['mobile', '12345', '格式错误'],
  ['docNo', '', '必填项'],
  ['docNo', '320106198904122718', '请输入正确的证件号'],
] as const)('the field %s with "%s" shows the error "%s"', (name, value, text) => {
  const control = newEmployeeForm().controls[name];
  control.setValue(value);
  // The value is already invalid here, but a field that the user hasn't left shows no message.
  expect(errorTextOf(control)).toBe('');
  control.markAsTouched();
  expect(errorTextOf(control)).toBe(text);
});

// The last column lists the invalid controls in the order in which the form declares them. Gender
// and birthday are never among them, since they keep the values from the first ID number.
it.each([
  ['Passport', 'E1', 'nationality,docExpiredDate'],
  ['HKMATWResidenceCard', idNumber, ''],
  ['ResidenceBooklet', 'A1', ''],
  ['BirthCertificate', 'A1', 'nationality'],
  ['ForeignCard', 'ABC123', 'docNo,nationality,docExpiredDate'],
])('a new colleague with a %s and the number %s still needs: %s', (kind, docNo, missing) => {
  const form = filledForm();
  form.patchValue({ docType: kind });
  applyDocType(form, kind);
  expect(errorTextOf(form.controls.docNo)).toBe('');
  expect(form.controls.docNo.value).toBe('');
  form.patchValue({ docNo });
  const invalid = Object.entries(form.controls).filter(([, control]) => control.invalid);
  expect(invalid.map(([name]) => name).join()).toBe(missing);
});

it('shows no error when another kind of document has cleared the number', async () => {
  @Component({
    imports: [OrvoInputComponent, ReactiveFormsModule],
    template: '<app-orvo-input [formControl]="form.controls.docNo" />',
  })
  class HostComponent {
    readonly form = filledForm();
  }
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const { form } = fixture.componentInstance;
  // The first wait lets the text field receive the number, so that clearing it really changes the
  // field. The second lets the field report back and the queued markAsUntouched run; otherwise the
  // required error would appear.
  applyDocType(form, 'Passport');
  await fixture.whenStable();
  expect(form.value.docNo).toBe('');
  expect(errorTextOf(form.controls.docNo)).toBe('');
});

it('reads the birthday from the number of a permanent residence card, unless there is no such day', () => {
  const form = filledForm();
  // Digits 7 to 14 read 19850230. There is no 30 February, so the earlier birthday stays. The
  // second number has 19850228 and replaces it.
  form.patchValue({ docType: 'ForeignCard', docNo: '911000198502300011' });
  fillFromDocNo(form);
  expect(form.value.birthday).toBe('1989-04-12');
  form.patchValue({ docNo: '911000198502280011' });
  fillFromDocNo(form);
  expect(form.value.birthday).toBe('1985-02-28');
});

it('accepts a Chinese name with blanks around it and sends it without them', () => {
  const form = filledForm();
  form.patchValue({ name: ' 张三丰 ' });
  expect(form.valid).toBe(true);
  expect(addRequestOf(form, true)).toMatchObject({ name: '张三丰', surnameCn: '张', givenNameCn: '三丰' });
  form.patchValue({ name: '张三丰1' });
  expect(form.valid).toBe(false);
});

it('accepts an English name without a Chinese one', () => {
  const form = filledForm();
  // The switch makes both English names required while they are still empty, so the form is
  // invalid until they are filled. The Chinese name stays in its control but is no longer checked.
  applyNameRules(form, false);
  expect(form.valid).toBe(false);
  form.patchValue({ surename: 'ZHANG', givenname: 'SANFENG' });
  expect(form.valid).toBe(true);
  const request = addRequestOf(form, false);
  expect(request).toMatchObject({ surnameEn: 'ZHANG', givenNameEn: 'SANFENG' });
  expect(request).not.toHaveProperty('surnameCn');
});

it('sends no country for an ID card, though one was chosen for a passport before', () => {
  const form = filledForm();
  form.patchValue({ docType: 'Passport', nationality: 'US' });
  expect(addRequestOf(form, false).nationality).toBe('US');
  // Only the type changes, so the form still holds US. The request leaves it out because an ID
  // card has no visible country field.
  form.patchValue({ docType: 'IdCard' });
  expect(addRequestOf(form, true).nationality).toBe('');
});
