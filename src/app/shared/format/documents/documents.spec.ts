/*
 * Tests the rules that depend on the kind of travel document: valid numbers, the facts in a
 * number, the name on the ticket, who may use the document and which fields a form needs. Most
 * tests pass tables of cases to plain functions. The last two run the rules on Angular controls,
 * where the order of updates matters too.
 */
import { FormControl, FormGroup } from '@angular/forms';
import { docFormValidator, applyDocFieldRules } from './doc-rules';
import { getForeignPermanentIdInfo, isIdentityCardNo, readIdentityCard } from './document-numbers';
import {
  docFields,
  getDocNoError,
  getDocTypeError,
  isChineseNameDoc,
  isDocFieldVisible,
  needsBothNameLanguages,
} from './traveller-documents';

/**
 * The weighted sum of the first 17 digits is 154, and 154 % 11 = 0 selects "1" from '10X98765432',
 * which is the last digit. The odd 17th digit means male.
 */
const idNo = '110101199003070011';

// The check digit fits in the rows for 30 February, the future birthday and the unknown province,
// so only the rule named there rejects them. For 30 February, the sum is 140, and 140 % 11 = 8
// selects "4".
it.each([
  [idNo, true],
  ['810000198506150012', true],
  ['44030119880812004X', true],
  ['44030119880812004x', true],
  ['110101199003070012', false], // wrong check digit
  ['110101199002300014', false], // born on 30 February
  ['110101209901010017', false], // birthday in the future
  ['990101199003070015', false], // unknown province code
  ['110101900307001', false], // the old numbers with 15 digits
  ['', false],
  [null, false],
])('%s is a valid identity number: %s', (number, expected) => {
  expect(isIdentityCardNo(number)).toBe(expected);
});

it('reads birthday and gender from identity and residence numbers', () => {
  expect(readIdentityCard(idNo)).toEqual({ birthday: '1990-03-07', gender: 'Male' });
  expect(readIdentityCard('310105200002290029')).toEqual({ birthday: '2000-02-29', gender: 'Female' });
  expect(readIdentityCard('1101')).toBeNull();
  const birthdayOf = (number: string) => getForeignPermanentIdInfo(number).birthday;
  expect(birthdayOf('911101200002291234')).toBe('2000-02-29');
  expect(birthdayOf('91110120000229123x')).toBe('2000-02-29');
  // These three numbers have the right shape, but the dates in them don't exist: 30 February,
  // month 13 and the year 0000.
  expect(birthdayOf('911101202302301234')).toBeNull();
  expect(birthdayOf('911101202313011234')).toBeNull();
  expect(birthdayOf('911101000001011234')).toBeNull();
  // The older form, three letters and 12 digits, is a valid number, but no birthday is read from
  // it.
  expect(birthdayOf('ABC199001011234')).toBeNull();
});

// The last column is the key of the expected error. Numbers of foreigners' cards are checked for
// their shape only, and kinds without a rule accept any text.
it.each([
  ['IdCard', idNo, null],
  ['HKMATWResidenceCard', '123', 'idcard'],
  ['ForeignCard', 'usa123456789012', null],
  ['ForeignCard', '912345678901234567', null],
  ['ForeignCard', '91234567890123456X', null],
  ['ForeignCard', '91234567890123456x', null],
  ['ForeignCard', '9123456789012345X7', 'foreignCard'],
  ['ForeignCard', '91234567890123456', 'foreignCard'],
  ['Passport', 'E12345678', null],
  ['ResidenceBooklet', 'E 123456', 'otherCard'],
  ['ResidenceBooklet', idNo, null],
  ['ResidenceBooklet', `${idNo}0`, 'otherCard'],
  ['Passport', '', null],
  ['MiliCard', '？', null],
  [null, '？', null],
])('checks the number of a %s: %s', (docType, docNo, key) => {
  expect(Object.keys(getDocNoError(docType, docNo) ?? {})).toEqual(key ? [key] : []);
});

it.each([
  // Each line: kind of document, nationality, whether the ticket shows the Chinese name, whether the
  // traveller needs both a Chinese and an English name. An unknown nationality is undefined or null. With a
  // birth certificate, both names are then needed, and the ticket shows the Chinese one for undefined, the
  // English one for null.
  [undefined, 'US', true, false],
  ['IdCard', 'US', true, false],
  ['Passport', 'CN', false, false],
  ['Other', 'CN', false, false],
  ['BirthCertificate', 'CN', true, false],
  ['BirthCertificate', undefined, true, true],
  ['BirthCertificate', null, false, true],
  ['BirthCertificate', 'US', false, true],
])(
  'chooses the language of the name for document %s with nationality %s',
  (docType, nationality, chinese, both) => {
    // The default nationality 'CN' replaces undefined but not null, so the two differ for a birth
    // certificate. `needsBothNameLanguages` has no such default and treats them alike.
    expect(isChineseNameDoc(docType, nationality)).toBe(chinese);
    expect(needsBothNameLanguages(docType, nationality)).toBe(both);
  },
);

// A year counts as 365 days, and one day is subtracted. From 2008-06-04 to departure are 5841
// days, and 5840 / 365 is exactly 16, so the booklet is refused three days before the 16th
// birthday. One day less gives 15.
it.each([
  ['', 'HK', '', 'required'],
  ['IdCard', 'HK', '', 'nationality'],
  ['HomeReturnCard', 'HK', '', undefined],
  ['ResidenceBooklet', 'CN', '2008-06-05', undefined],
  ['ResidenceBooklet', 'CN', '2008-06-04', 'age'],
  ['BirthCertificate', 'CN', '2022-06-02', undefined],
  ['BirthCertificate', 'CN', '2022-06-01', 'age'],
  ['BirthCertificate', 'CN', '', undefined],
])('checks a %s with nationality %s, born %s', (docType, nationality, birthday, key) => {
  const error = getDocTypeError({ docType, nationality, birthday, departureDate: '2024-06-01' });
  expect(Object.keys(error ?? {})[0]).toBe(key);
});

it.each([
  ['IdCard', []],
  ['ResidenceBooklet', ['birthday', 'gender']],
  ['BirthCertificate', ['birthday', 'gender', 'nationality']],
  ['Passport', ['birthday', 'gender', 'nationality', 'docExpiredDate']],
])('shows and requires the fields of a %s', (docType, expected) => {
  // A disabled control has no errors in Angular, so the `required` errors below also prove that
  // the rules enabled those fields.
  const fields = docFields.map(name => [name, new FormControl({ value: '', disabled: true })]);
  const form = new FormGroup<Record<string, FormControl>>(Object.fromEntries(fields));
  applyDocFieldRules(form, docType);
  expect(docFields.filter(name => isDocFieldVisible(docType, name))).toEqual(expected);
  expect(docFields.filter(name => form.get(name)!.hasError('required'))).toEqual(expected);
  expect(form.get('docExpiredDate')!.enabled).toBe(true);
});

it('a passenger form checks the document number by the chosen kind', () => {
  const controls = {
    docType: new FormControl(''),
    docNo: new FormControl('123'),
    nationality: new FormControl('CN'),
    birthday: new FormControl(''),
  };
  const form = new FormGroup(controls, docFormValidator('docType', 'nationality', 'birthday', '2024-06-01'));
  expect(form.valid).toBe(false);
  expect(controls.docType.errors).toEqual({ required: '请先选择证件类型' });

  // Some pages validate `docNo` again each time that `docType` was validated. That must not cause an endless
  // loop.
  controls.docType.statusChanges.subscribe(() => controls.docNo.updateValueAndValidity());
  controls.docType.setValue('IdCard');
  controls.docNo.updateValueAndValidity();
  expect(controls.docType.errors).toBeNull();
  expect(controls.docNo.errors).toEqual({ idcard: '请输入正确的证件号' });

  controls.docNo.setValue(idNo);
  expect(form.valid).toBe(true);
  // Only the nationality changes here, yet the error appears at `docType`: the validator belongs
  // to the group, which Angular validates again after a change in any of its controls.
  controls.nationality.setValue('TW');
  expect(controls.docType.hasError('nationality')).toBe(true);
  expect(form.valid).toBe(false);
});
