/*
 * Tests the employee form without rendering a page. The open helper creates the form, connects it
 * to the employee's documents and then fills it. The tests change single fields and check which
 * values follow and which rules apply to the chosen document type.
 */
import {
  fillEmployeeForm,
  followDocument,
  getEmployeePerfectForDing,
  newEmployeeForm,
} from './dingtalk-employee-form';

const passport = { docType: 'Passport', docNo: 'E83920417', expiredDate: '2031-08-19' };
/**
 * Digits 7 to 14 hold the birthday 19910518, and the even 17th digit, 2, means female. The first
 * test expects both in the form.
 */
const idCard = { docType: 'IdCard', docNo: '440106199105183824', expiredDate: null };

function open(employeeDocs = [passport, idCard]) {
  const form = newEmployeeForm();
  followDocument(form, () => employeeDocs);
  const corpConfig = { corpType: 'Corporation' };
  fillEmployeeForm(form, { id: 'e', corpId: 'c', corpConfig, mobile: '13500135000', employeeDocs });
  return { form, fields: form.controls };
}

it('choosing a document type fills in its number and expiry, and sets the required fields', () => {
  const { form, fields } = open();
  expect(form.getRawValue()).toMatchObject(passport);
  expect(fields.surnameEn.hasError('required')).toBe(true);

  fields.docType.setValue('IdCard');
  expect(form.getRawValue()).toMatchObject({ docNo: idCard.docNo, expiredDate: '' });
  expect(form.getRawValue()).toMatchObject({ birthday: '1991-05-18', gender: 'Female' });
  expect(form.valid).toBe(true);

  // The employee has no such document, so the number and expiry of the identity card must not
  // remain.
  fields.docType.setValue('TaiwanCard');
  expect(form.getRawValue()).toMatchObject({ docNo: '', expiredDate: '' });
  expect([fields.docNo.valid, fields.expiredDate.valid, fields.surnameEn.valid]).toEqual([
    false,
    false,
    true,
  ]);
});

it('an English name may contain blanks, and is checked for passports only', () => {
  const { form, fields } = open();
  form.patchValue({ surnameEn: 'VAN DER BERG ', givenNameEn: 'MARY ANN' });
  expect([fields.surnameEn.valid, fields.givenNameEn.valid]).toEqual([true, true]);
  // The blank after BERG is accepted in the field, but is gone from the data taken from the form.
  expect(getEmployeePerfectForDing(form)).toMatchObject({ surnameEn: 'VAN DER BERG' });
  form.patchValue({ surnameEn: '林', givenNameEn: ' ' });
  expect([fields.surnameEn.valid, fields.givenNameEn.valid]).toEqual([false, false]);
  fields.docType.setValue('IdCard');
  expect(form.valid).toBe(true);
});

it('an invalid identity card number changes nothing else', () => {
  const { form, fields } = open([idCard]);
  // Only the birth year differs from idCard. The weighted sum of the first 17 digits is now 252,
  // which leaves 10 modulo 11 and calls for the check digit 2, not 4.
  fields.docNo.setValue('440106200005183824');
  expect(fields.docNo.invalid).toBe(true);
  expect(getEmployeePerfectForDing(form)).toMatchObject({ birthday: '1991-05-18', expiredDate: '' });
});

// The first two rows differ only in the check digit. The third and fourth share one number, which
// is valid for a ForeignCard but not for a Passport. The last number has 19 digits instead of 18.
it.each([
  ['HKMATWResidenceCard', '810000198506150012', true],
  ['HKMATWResidenceCard', '810000198506150013', false],
  ['ForeignCard', '911000198502280011', true],
  ['Passport', '911000198502280011', false],
  ['ResidenceBooklet', '440106201505183824', true],
  ['ResidenceBooklet', '4401062015051838240', false],
])('the number of a %s is checked: %s is valid: %s', (docType, docNo, isRight) => {
  const { fields } = open([{ ...passport, docType, docNo }]);
  expect(fields.docNo.valid).toBe(isRight);
});

it('an employee without documents has to enter the number of an identity card', () => {
  const { fields } = open([]);
  expect(fields.docType.value).toBe('IdCard');
  expect(fields.docNo.hasError('required')).toBe(true);
});
