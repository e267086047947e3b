/*
 * Tests the functions behind the passenger's document form without a component or subscriptions.
 * `formFor` builds a form as the editor does, and its `type` imitates a user who selects a kind of
 * document and enters a number. The tests then look at which fields are invalid, which are locked
 * and what `documentOf` or `withTypedDocument` makes of the values. All expiry dates are judged
 * against the same `day`.
 */
import { DocRules } from '@app/shared/format/documents/doc-rules';
import {
  type DocumentRules,
  type EditedPerson,
  type PassengerDoc,
  applyKind,
  documentOf,
  fillDocument,
  fillExpiryDate,
  fillFromDocNo,
  newDocumentForm,
  withTypedDocument,
} from './document-form';

const day = '2027-01-10';
/**
 * Contains the birthday 2016-04-21. The 17th digit, 3, is odd and so means male, and the last
 * digit, 8, is the check digit. The variant that ends in 4 is therefore invalid.
 */
const idNumber = '320106201604211538';
const passport: PassengerDoc = { docType: 'Passport', docNo: 'E12345678', expiredDate: '2031-05-06' };
const expired: PassengerDoc = { ...passport, expiredDate: '2020-01-01' };
const known: EditedPerson = { birthday: '1990-01-01', gender: 'Male', nationality: 'HK' };

function formFor(person: EditedPerson, docs: PassengerDoc[] = [], more: Partial<DocumentRules> = {}) {
  const form = newDocumentForm();
  // `fillDocument` doesn't set this validator, so the form needs it first, as in
  // `DocumentEditing`.
  form.setValidators(DocRules.docFormValidator('docType', 'nationality', 'birthday', day));
  const rules = { docs, canCorrect: false, lastDay: day, ...more };
  fillDocument(form, person, rules);
  return {
    form,
    // The order matters: `applyKind` overwrites the number with the stored one or a blank, so the
    // typed number has to follow it, and `fillFromDocNo` can read the number only after that.
    type(docType: string, docNo?: string) {
      form.controls.docType.setValue(docType);
      applyKind(form, rules);
      if (docNo) form.controls.docNo.setValue(docNo);
      fillFromDocNo(form, person);
    },
  };
}
/**
 * Joins the names in the order in which `newDocumentForm` declares the fields. A disabled control
 * is never `invalid`, so a locked number doesn't appear here.
 */
const wrongFields = ({ controls }: ReturnType<typeof newDocumentForm>) =>
  Object.entries(controls)
    .filter(([, control]) => control.invalid)
    .map(([name]) => name)
    .join();

it.each<[string, string, string]>([
  ['IdCard', idNumber, ''],
  ['IdCard', '320106201604211534', 'docNo'],
  ['HKMATWResidenceCard', idNumber, ''],
  ['Passport', 'E1234567', 'docExpiredDate,nationality,birthday,gender'],
  ['Passport', 'E123', 'docNo,docExpiredDate,nationality,birthday,gender'],
  ['ResidenceBooklet', 'A12345', 'birthday,gender'],
  ['BirthCertificate', 'A1', 'nationality,birthday,gender'],
  ['ForeignCard', '911000198502280011', 'docExpiredDate,nationality,gender'],
])('a %s with the number %s still lacks: %s', (kind, number, missing) => {
  // Without a known birthday, the one in the number of a foreigner's card is used. That is why
  // `birthday` isn't missing in the last case, though `gender` is.
  const { form, type } = formFor({});
  type(kind, number);
  expect(wrongFields(form)).toBe(missing);
});

it.each<[string, string, string | undefined, string | undefined]>([
  ['IdCard', idNumber, '2016-04-21', 'Male'],
  ['ForeignCard', '911000198502280011', '1990-01-01', 'Female'],
  ['Passport', 'E1234567', '1990-01-01', 'Female'],
])(
  'after a %s with the number %s, a woman known to be born on 1990-01-01 has the birthday %s and the gender %s',
  (kind, number, birthday, gender) => {
    // Her gender differs from the one in the ID number, so the first case shows that an ID card
    // overrides what is known. The foreigner's card may not do so, because her birthday is known.
    const { form, type } = formFor({ ...known, gender: 'Female' });
    type(kind, number);
    expect(documentOf(form, known)).toMatchObject({ birthday, gender });
  },
);

it('keeps a nationality that the document does not ask for', () => {
  const { form, type } = formFor({ ...known, docType: 'IdCard', docNo: idNumber });
  expect(form.valid).toBe(true);
  // An ID card hides the nationality, so this value comes from `known` and not from the form.
  expect(documentOf(form, known).nationality).toBe('HK');
  type('Passport');
  // A passport shows the field, which `applyKind` has just cleared. The blank counts now, and the
  // user has to choose again.
  expect(documentOf(form, known).nationality).toBe('');
  form.patchValue({ nationality: 'HK' });
  // The validator for the whole form reports a nationality that doesn't go with the document on
  // `docType`, not on `nationality`.
  expect(form.controls.docType.errors).toHaveProperty('nationality');
});

it.each<[string, PassengerDoc, boolean, boolean]>([
  ['on file', passport, false, false],
  ['on file, for a booking by link', passport, true, true],
  ['that the user typed earlier', { ...passport, isAdd: true }, false, true],
  ['on file that has expired', expired, false, true],
  ['on file without a number', { docType: 'Passport' }, false, true],
])(
  'the number of a passport %s (%o) with canCorrect %s can be edited: %s',
  (_name, doc, canCorrect, isOpen) => {
    const { form, type } = formFor({}, [doc], { canCorrect });
    type('Passport');
    // `getRawValue` includes disabled controls; `value` would leave out a locked number.
    expect(form.getRawValue().docNo).toBe(doc.docNo ?? '');
    expect(form.controls.docNo.enabled).toBe(isOpen);
    type('IdCard');
    expect(form.controls.docNo.enabled).toBe(true);
    // No ID card is on file, so nothing of the passport may remain after the change of kind.
    expect(form.getRawValue()).toMatchObject({ docNo: '', docExpiredDate: '' });
  },
);

it.each([
  [idNumber, false, ''],
  ['320106201604211534', true, 'docNo'],
])('the ID number %s on file can be edited: %s', (docNo, isOpen, wrong) => {
  const docs = [{ docType: 'IdCard', docNo }];
  const { form } = formFor({ docType: 'IdCard', docNo }, docs);
  expect(form.controls.docNo.enabled).toBe(isOpen);
  expect(wrongFields(form)).toBe(wrong);
  // In the first case the stored number is fixed and the list stays as it was, which already
  // matches. In the second case the wrong number is replaced.
  const corrected = withTypedDocument(docs, { docType: 'IdCard', docNo: idNumber }, day);
  expect(corrected).toMatchObject([{ docType: 'IdCard', docNo: idNumber }]);
});

it('asks for a new expiry date when the document has expired', () => {
  const person = { ...known, nationality: 'GB', docType: 'Passport', docNo: 'E12345678' };
  const { form } = formFor(person, [expired]);
  expect(wrongFields(form)).toBe('docExpiredDate');
  // `applyKind` clears the nationality, and `fillDocument` then restores it from the person.
  expect(documentOf(form, person).nationality).toBe('GB');
});

it('takes the expiry date of another passport on file when its number is typed', () => {
  const docs = [passport, { docType: 'Passport', docNo: 'E2', expiredDate: '2033-01-01' }];
  const { form } = formFor({ docType: 'Passport', docNo: 'E12345678', docExpiredDate: '2031-05-06' }, docs);
  // Imitates typing: "E" matches no stored passport and clears the date of the first one, then
  // "E2" brings the date of the second.
  for (const [docNo, docExpiredDate] of [
    ['E', ''],
    ['E2', '2033-01-01'],
  ]) {
    form.patchValue({ docNo });
    fillExpiryDate(form, { docs, canCorrect: true });
    expect(form.getRawValue()).toMatchObject({ docNo, docExpiredDate });
  }
});

it('shows that a passenger is too young only where the birthday field is visible', () => {
  // This check refuses every birthday, so the result depends only on whether `applyKind` has
  // attached it.
  const { form, type } = formFor({ birthday: '2020-01-01' }, [], { checkBirthday: () => ({ age: '太小' }) });
  type('ResidenceBooklet', 'A12345');
  expect(form.controls.birthday.errors).toEqual({ age: '太小' });
  type('IdCard', idNumber);
  expect(form.valid).toBe(true);
});

it.each<[string, PassengerDoc[], PassengerDoc[]]>([
  ['is added if the passenger has none', [], [{ ...passport, isAdd: true }]],
  [
    'replaces the one that the user typed earlier',
    [{ ...expired, docNo: 'E1', isAdd: true }],
    [{ ...passport, isAdd: true }],
  ],
  ['does not replace a valid one on file', [passport], [passport]],
  ['replaces an expired one on file', [expired], [{ ...passport, isAdd: true }]],
])('a typed passport %s', (_name, docs, expected) => {
  const { docType, docNo, expiredDate } = passport;
  // The form says `docExpiredDate` where stored documents say `expiredDate`. `toEqual` also
  // compares `isAdd`, which shows that the valid passport on file was left alone.
  expect(withTypedDocument(docs, { docType, docNo, docExpiredDate: expiredDate! }, day)).toEqual(expected);
});
