/*
 * Tests the functions behind the traveller form without rendering the page. Several tests fill a
 * new form from the record `sun`, change some fields and compare what `travellerOf` would send.
 * The others check the spelling of names and the validation of document numbers.
 */
import type { FrequentTraveller } from '../../records';
import {
  englishNamesFor,
  fillForm,
  hasName,
  newDocRow,
  newTravellerForm,
  spelledNameOf,
  travellerOf,
} from './traveller-form';

/**
 * The round trip below needs the empty strings: an absent `mobile` or `email` would come back from
 * the form as '' and no longer equal the stored record.
 */
const sun: FrequentTraveller = {
  id: '7',
  surnameCn: '孙',
  givenNameCn: '晓岚',
  surnameEn: 'SUN',
  givenNameEn: 'XIAOLAN',
  birthday: '1990-06-15',
  gender: 'Female',
  mobile: '',
  email: '',
  nationality: 'CN',
  verifyIdentityBankCode: '6225',
  docs: [{ docType: 'Passport', docNo: 'EB4718203', expiredDate: '2020-01-01', issueCountry: 'CN' }],
};

// The compound surname shows why stored parts are kept. Splitting 欧阳一 after its first character
// would send 欧 and 阳一.
it.each<[string, Partial<FrequentTraveller>]>([
  ['surname and given name', {}],
  ['a compound surname', { surnameCn: '欧阳', givenNameCn: '一' }],
  ['a surname only', { surnameCn: '孙', givenNameCn: '' }],
])('saves an unchanged traveller with %s as the gateway sent it', (_, names) => {
  const stored = { ...sun, ...names };
  const form = newTravellerForm();
  fillForm(form, stored);
  // `nameCn` is expected in addition, because `travellerOf` sends the full name next to its two
  // parts.
  expect(travellerOf(form, stored)).toEqual({ ...stored, nameCn: stored.surnameCn! + stored.givenNameCn });
});

it.each<[string, FrequentTraveller | undefined, string | undefined]>([
  ['孙晓岚', undefined, 'SUN XIAOLAN'],
  ['单和', undefined, 'SHAN HE'],
  ['孙晓岚', { ...sun, surnameEn: 'SOON' }, 'SOON XIAOLAN'],
  // A surname or given name that the user hasn't changed keeps its stored spelling, even an unusual one.
  ['孙晓', { ...sun, surnameEn: 'SOON' }, 'SOON XIAO'],
  ['李晓岚', { ...sun, givenNameEn: 'HIULAM' }, 'LI HIULAM'],
  ['孙晓岚', { ...sun, surnameEn: '', givenNameEn: '' }, 'SUN XIAOLAN'],
  ['孙', sun, undefined],
])('spells the name %s', (name, stored, expected) => {
  // Without `stored` there is no earlier spelling, so both halves come from pinyin. 单 is read SHAN
  // as a surname, although it is usually DAN.
  const names = englishNamesFor(name, ...(stored ? [spelledNameOf(stored)] : []));
  expect(names && `${names.surnameEn} ${names.givenNameEn}`).toBe(expected);
});

it('takes birthday and gender from the ID card and locks the birthday while the card is valid', () => {
  const form = newTravellerForm();
  const card = { docType: 'IdCard', docNo: '110101199003070011' };
  fillForm(form, { ...sun, docs: [...sun.docs!, card] });
  // The card replaces June 15 and Female from `sun`. Both fields are disabled by now, yet they are
  // still sent, because `travellerOf` reads the raw value.
  expect(travellerOf(form)).toMatchObject({ birthday: '1990-03-07', gender: 'Male' });
  expect(form.controls.birthday.enabled).toBe(false);
  // Row 1 is the ID card, as the passport comes first. The shortened number is no longer valid, so
  // the birthday can be edited again.
  form.controls.docs.at(1).patchValue({ docNo: '1101011990' });
  expect(form.controls.birthday.enabled).toBe(true);
});

it('with two passports, a new number keeps the issuing country of the one that it replaces', () => {
  const form = newTravellerForm();
  const british = { docType: 'Passport', docNo: 'N1', expiredDate: '2030-01-01', issueCountry: 'GB' };
  const stored = { ...sun, docs: [british, ...sun.docs!] };
  fillForm(form, stored);
  // EB9 matches no stored number. N1 is still in the form, so EB4718203 counts as the replaced
  // passport and supplies CN. Taking the first stored passport would give GB.
  form.controls.docs.at(1).patchValue({ docNo: 'EB9' });
  expect(travellerOf(form, stored).docs).toMatchObject([british, { docNo: 'EB9', issueCountry: 'CN' }]);
});

it('sends no Chinese surname and given name once the Chinese name is cleared', () => {
  const form = newTravellerForm();
  fillForm(form, sun);
  // The English name remains, because the spelling logic is in the page and not in the form. It is
  // enough for `hasName` until its given name is cleared too.
  form.patchValue({ nameCn: '' });
  expect(hasName(form)).toBe(true);
  expect(travellerOf(form, sun)).not.toHaveProperty('surnameCn');
  form.patchValue({ givenNameEn: '' });
  expect(hasName(form)).toBe(false);
});

// The two ID card numbers differ only in the last character, the check digit.
it.each([
  ['IdCard', '110101199001010023', true],
  ['IdCard', '110101199001010024', false],
  ['ForeignCard', 'ABC123456789012', true],
  ['ForeignCard', 'E1', false],
  ['Passport', 'E1', true],
  ['Passport', '', false],
])('accepts the %s %j: %s', (docType, docNo, isValid) => {
  // Starts as an ID card and then changes the kind, so the test also proves that the number is
  // validated again. Otherwise E1 would stay invalid for the passport.
  const row = newDocRow({ docType: 'IdCard', docNo });
  row.controls.docType.setValue(docType);
  expect(row.valid).toBe(isValid);
});
