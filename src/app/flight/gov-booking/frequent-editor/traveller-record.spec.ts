import type { FrequentTraveller } from '@app/people/records';
import { needsCheck, travellerWith } from './traveller-record';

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
const passport = {
  docType: 'Passport',
  docNo: 'E1234567',
  docExpiredDate: '2031-01-01',
  birthday: '1990-06-15',
  gender: 'Female',
  mobile: '',
  nationality: 'CN',
};

it('sends back what was not touched', () => {
  expect(travellerWith(stored, names, passport, '621661')).toEqual(stored);
  expect(travellerWith({}, names, passport, '1')).not.toHaveProperty('id');
});

it.each<[string, object, object, string, boolean]>([
  ['the mobile number', {}, { mobile: '13800138000' }, '621661', false],
  [
    'the ID card without an end',
    {},
    { docType: 'IdCard', docNo: '1', docExpiredDate: undefined },
    '621661',
    false,
  ],
  ['the passport', {}, { docNo: 'E7654321' }, '621661', true],
  ['the document', {}, { docType: 'HomeReturnCard' }, '621661', true],
  ['the name', { givenNameEn: 'HIULAM' }, {}, '621661', true],
  ['the bank', {}, {}, '1', true],
])('after a change of %s', (_name, name, document, bank, isDue) => {
  const edited = travellerWith(stored, { ...names, ...name }, { ...passport, ...document }, bank);
  expect(needsCheck(edited, stored)).toBe(isDue);
  expect(edited.email).toBe('sun@mail.example');
});
