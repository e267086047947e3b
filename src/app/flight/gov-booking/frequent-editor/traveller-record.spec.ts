/*
 * Tests how the form's values are merged into a saved traveller and when the merged record calls
 * for a new card check. Most cases start from `stored` and the matching `passport`, change one
 * thing and look at the result, so a failure points to that one field.
 */
import type { FrequentTraveller } from '@app/people/records';
import { needsCheck, travellerWith } from './traveller-record';

/**
 * The last day of the trip, passed as `lastDay`. The expiry dates below lie clearly on either side
 * of it: 2026-01-01 before, 2031-01-01 after.
 */
const day = '2027-01-10';
const names = { surnameCn: '孙', givenNameCn: '晓岚', surnameEn: 'SUN', givenNameEn: 'XIAOLAN' };
const stored: FrequentTraveller = {
  ...names,
  id: '7',
  birthday: '1990-06-15',
  gender: 'Female',
  mobile: '',
  email: 'sun@mail.example',
  nationality: 'CN',
  verifyIdentityBankCode: '621661',
  docs: [
    { docType: 'IdCard', docNo: '1', expiredDate: null },
    { docType: 'Passport', docNo: 'E1234567', expiredDate: '2031-01-01', issueCountry: 'CN' },
  ],
};
/**
 * The same passport as in `stored`, in the shape the form delivers. It has no `issueCountry`,
 * which must survive from the saved document.
 */
const passport = {
  docType: 'Passport',
  docNo: 'E1234567',
  docExpiredDate: '2031-01-01',
  birthday: '1990-06-15',
  gender: 'Female',
  mobile: '',
  nationality: 'CN',
};

it('sends back unchanged fields as they were', () => {
  expect(travellerWith(stored, names, passport, '621661', day)).toEqual(stored);
  // A new traveller must lack the key itself, since an `id` marks a record that already exists.
  expect(travellerWith({}, names, passport, '1', day)).not.toHaveProperty('id');
});

// A number already on file wins over `oldDocNo`, as the second row shows. Otherwise the old number
// finds the document, as E1 does in the third. With neither, as in the first row, the valid
// passport of the same kind is replaced.
it.each([
  ['a new number replaces that of the valid one', 'E7654321', undefined, ['E1', 'E7654321']],
  ['the number of the expired one changes neither', 'E1', 'E1234567', ['E1', 'E1234567']],
  ['a new number typed over that of the expired one replaces it', 'E7654321', 'E1', ['E7654321', 'E1234567']],
])('with an expired and a valid passport on file, %s', (_name, docNo, oldDocNo, expected) => {
  const [, current] = stored.docs!;
  const docs = [{ docType: 'Passport', docNo: 'E1', expiredDate: '2026-01-01' }, current];
  const edited = travellerWith({ ...stored, docs }, names, { ...passport, docNo }, '621661', day, oldDocNo);
  // The order counts too: an edited document keeps its place in the list.
  expect(edited.docs?.map(doc => doc.docNo)).toEqual(expected);
});

// The columns are changes to the names, changes to the document, the bank and whether a check is
// due. In the second row the saved expiry is null and the form's is undefined; both are compared
// as empty text, so the switch alone isn't a change.
it.each<[string, object, object, string, boolean]>([
  ['needs no new check after a change of the mobile number', {}, { mobile: '13800138000' }, '621661', false],
  [
    'needs no new check after a switch to the ID card on file, which has no expiry date',
    {},
    { docType: 'IdCard', docNo: '1', docExpiredDate: undefined },
    '621661',
    false,
  ],
  ['needs a new check after a change of the passport number', {}, { docNo: 'E7654321' }, '621661', true],
  [
    'needs a new check after a change of the document type',
    {},
    { docType: 'HomeReturnCard' },
    '621661',
    true,
  ],
  ['needs a new check after a change of the name', { givenNameEn: 'HIULAM' }, {}, '621661', true],
  ['needs a new check after a change of the bank', {}, {}, '1', true],
])('the official card %s', (_name, name, document, bank, isDue) => {
  const edited = travellerWith(stored, { ...names, ...name }, { ...passport, ...document }, bank, day);
  expect(needsCheck(edited, stored)).toBe(isDue);
  // The form has no email field, and `travellerWith` builds a new record, so the address would be
  // lost if it weren't copied from `stored`.
  expect(edited.email).toBe('sun@mail.example');
});
