/*
 * Drives the passenger form in the order a user would: fill it from a passenger, switch the
 * document type, type values, then read back the edited passenger. The `open` helper bundles these
 * calls around one form and a fixed departure date, so the tests mostly state choices and expected
 * values. Where a test asks what the editor shows when it opens again, it feeds the edited
 * passenger back into `open`.
 */
import type { TrainPassenger } from '../../booking-records';
import {
  applyKind,
  applyName,
  editedPassenger,
  fillForm,
  hasFixedNumber,
  newPassengerForm,
  fillFromDocNo,
} from './train-passenger-form';

const day = '2027-01-10';
const idNumber = '11010519491231002X';
/**
 * Has no birthday or gender of its own. The form is valid at first only because both are read from
 * the ID card number.
 */
const lin: TrainPassenger = {
  id: '7',
  employeeId: '7',
  wasEmployee: true,
  surnameCn: '林',
  givenNameCn: '远',
  surnameEn: 'LIN',
  givenNameEn: 'YUAN',
  passengerName: '林远',
  docType: 'IdCard',
  docNo: idNumber,
  country: 'CN',
  mobile: '13800138000',
  employeeDocs: [
    { docType: 'IdCard', docNo: idNumber },
    { docType: 'Passport', docNo: 'E12345', expiredDate: '2031-05-06' },
  ],
};

function open(passenger: TrainPassenger) {
  const form = newPassengerForm();
  fillForm(form, passenger, day);
  // The order matters. `applyKind` reads the type from the form and overwrites number, expiry date
  // and passport country, so typed values must come after it. `applyName` runs last because the
  // name depends on the type and the country.
  const choose = (docType: string, more: object = {}) => {
    form.patchValue({ docType });
    applyKind(form, passenger, day);
    form.patchValue(more);
    fillFromDocNo(form);
    return applyName(form, passenger, { canBookingForOthers: true });
  };
  return { form, choose, result: () => editedPassenger(form, passenger, day) };
}

it('choosing a document type fills in the stored document, and requires the fields of that type', () => {
  const { form, choose, result } = open(lin);
  expect(form.valid).toBe(true);
  expect(result()).toMatchObject({ birthday: '1949-12-31', gender: 'Female', expiredDate: '' });

  choose('Passport');
  expect(form.getRawValue()).toMatchObject({ docNo: 'E12345', expiredDate: '2031-05-06', country: 'CN' });
  expect(hasFixedNumber(lin, 'Passport', day)).toBe(true);
  expect(form.getRawValue().passengerName).toBe('林远');
  // `applyKind` first resets the country to CN. The typed GB then replaces it, and the name
  // changes from Chinese to Latin.
  choose('Passport', { country: 'GB' });
  expect(form.getRawValue().passengerName).toBe('LIN/YUAN');

  choose('TaiwanCard');
  expect(form.getRawValue()).toMatchObject({ docNo: '', expiredDate: '' });
  // Number and expiry date are both required for this type, and no stored document supplies them.
  expect(form.valid).toBe(false);
  expect(hasFixedNumber(lin, 'TaiwanCard', day)).toBe(false);
});

it('a passport from Hong Kong is not accepted', () => {
  const { form, choose } = open({ ...lin, country: 'HK' });
  choose('Passport');
  // The form's country is empty, so `applyName` falls back to the passenger's own country, HK, and
  // still finds the Latin name.
  expect(form.getRawValue()).toMatchObject({ country: '', passengerName: 'LIN/YUAN' });
  expect(form.valid).toBe(false);
  choose('HKMAPassCard', {
    docNo: 'H12345678',
    expiredDate: '2031-05-06',
    birthday: '1990-01-01',
    gender: 'Male',
  });
  // The country is still empty, but it is required only for passports.
  expect(form.valid).toBe(true);
});

it('unknown dates stay empty', () => {
  const { form, choose } = open({ ...lin, docType: undefined, docNo: undefined, employeeDocs: [] });
  choose('Passport', { docNo: 'E12345', country: 'GB' });
  expect(form.getRawValue()).toMatchObject({ birthday: '', expiredDate: '' });
  expect(form.controls.birthday.hasError('required')).toBe(true);
  expect(form.controls.expiredDate.hasError('required')).toBe(true);
});

it('a document that was typed for this booking is kept, and can be corrected later', () => {
  const { choose, result } = open(lin);
  choose('TaiwanCard', { docNo: 'T12345', expiredDate: '2032-01-01' });
  const edited = result();
  // `editedPassenger` builds a new array, so the passenger that was passed in keeps its two
  // documents.
  expect(lin.employeeDocs).toHaveLength(2);
  expect(hasFixedNumber(edited, 'TaiwanCard', day)).toBe(false);
  expect(open(edited).form.getRawValue()).toMatchObject({ docNo: 'T12345', expiredDate: '2032-01-01' });
});

it('the number and the expiry date always belong to the same passport', () => {
  // Gives E10000 without an expiry date and E10001 with one.
  const [undated, dated] = ['', '2031-05-06'].map((expiredDate, index) => ({
    docType: 'Passport',
    docNo: `E1000${index}`,
    expiredDate,
  }));
  const passenger = { ...lin, docType: 'Passport', docNo: undated.docNo, employeeDocs: [undated, dated] };
  const { form, choose } = open(passenger);
  // `fillForm` lets `applyKind` pick a stored passport first, then overwrites number and expiry
  // date together with the passenger's own. Overwriting the number alone would pair E10000 with
  // the date of E10001.
  expect(form.getRawValue()).toMatchObject({ docNo: undated.docNo, expiredDate: '' });
  choose('Passport');
  expect(form.getRawValue()).toMatchObject({ docNo: dated.docNo, expiredDate: dated.expiredDate });
});

it('after an expired passport the user can type the number of a new one, and correct it later', () => {
  const old = { docType: 'Passport', docNo: 'E12345', expiredDate: '2026-01-01' };
  const passenger = { ...lin, docType: 'Passport', docNo: 'E12345', employeeDocs: [old] };
  // The passport expires on 2026-01-01, before the departure on 2027-01-10, so its number is not
  // fixed.
  expect(hasFixedNumber(passenger, 'Passport', day)).toBe(false);
  const { choose, result } = open(passenger);
  choose('Passport', { docNo: 'E67890', expiredDate: '2036-01-01' });
  expect(hasFixedNumber(result(), 'Passport', day)).toBe(false);
});

it('only employees need a stored name that fits the document', () => {
  const nameless = { ...lin, surnameCn: '', passengerName: '林远' };
  expect(open(nameless).choose('IdCard')).toBe('需要在员工信息里加上中文名');
  const traveller = open({ ...nameless, wasEmployee: false });
  expect(traveller.choose('IdCard')).toBe('');
  // `applyName` doesn't write an empty name, so the name that `fillForm` put there survives.
  expect(traveller.form.getRawValue().passengerName).toBe('林远');
});
