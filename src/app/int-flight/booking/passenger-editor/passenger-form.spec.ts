/*
 * Checks the rules that turn form values into error messages, document data and the passenger
 * record that is sent. One valid adult passenger is built at the top, and the tests spread small
 * changes over a copy of its values, so each case shows the effect of just those changes. The
 * shared values must stay valid, or unrelated cases would report extra fields.
 */
import {
  type PassengerRequirements,
  type PassengerFields,
  documentFor,
  fieldsOf,
  newPassengerForm,
  passengerOf,
  problemsOf,
} from './passenger-form';
import { longNameText } from '../passenger-rules';

/**
 * The passport below ends on 2027-09-15, exactly six months after this departure, which is the
 * earliest date that passes.
 */
const departureDate = '2027-03-15';
const form = newPassengerForm();
form.patchValue({
  surnameEn: 'LIN',
  givenNameEn: 'ZHIYUAN',
  mobile: '13800138000',
  belongedDeptId: 'sales',
  countryCode: 'CN',
  docType: 'Passport',
  docNo: 'E12345678',
  docExpiredDate: '2027-09-15',
  birthday: '1989-04-12',
  gender: 'Male',
});
const fields = form.getRawValue();
const onBusiness = { needsDepartment: true, departureDate, lastDay: departureDate };
/**
 * Both names have 12 characters, counting spaces. An adult may have these 24 together, but 25 are
 * too many; for a child born in 2020, 24 already fail.
 */
const longName = { surnameEn: 'A'.repeat(12), givenNameEn: 'ANNA MARIE B' };

// Each row gives changed fields, changed requirements and the fields expected to have errors, in
// the order in which problemsOf lists them. A missing department is reported under
// belongedDeptName although belongedDeptId is tested, as the name is the field on show. A foreign
// mobile number passes only if it equals the stored one.
it.each<[Partial<PassengerFields>, Partial<PassengerRequirements>, string]>([
  [{}, {}, ''],
  [{ docExpiredDate: '2027-09-14' }, {}, 'docExpiredDate'],
  [{ docExpiredDate: '' }, {}, 'docExpiredDate'],
  [{}, { lastDay: '2027-09-15' }, ''],
  [{}, { lastDay: '2027-09-16' }, 'docExpiredDate'],
  [longName, {}, ''],
  [{ surnameEn: ' ', approvalNo: ' ' }, { needsApproval: true }, 'surnameEn,approvalNo'],
  [{ ...longName, birthday: '2020-01-01' }, {}, 'surnameEn,givenNameEn'],
  [{ surnameEn: '林', mobile: '1380013800' }, {}, 'surnameEn,mobile'],
  [{ mobile: '+85291234567' }, {}, 'mobile'],
  [{ mobile: '+85291234567' }, { storedMobile: '+85291234567' }, ''],
  [{ belongedDeptId: '' }, {}, 'belongedDeptName'],
  [{ belongedDeptId: '' }, { needsDepartment: false }, ''],
  [{}, { needsApproval: true, needsProject: true }, 'approvalNo,projectName'],
  [{ hasCard: true, cardNo: '1' }, {}, 'airlineName'],
])('with %o and the requirements %o, "%s" is missing', (changes, requirements, missing) => {
  const problems = problemsOf({ ...fields, ...changes }, { ...onBusiness, ...requirements });
  expect(Object.keys(problems).join()).toBe(missing);
});

it('names that are too long together show an error on both fields', () => {
  const problems = problemsOf({ ...fields, ...longName, surnameEn: 'A'.repeat(13) }, onBusiness);
  expect(problems).toEqual({ surnameEn: longNameText, givenNameEn: longNameText });
});

const stored = [
  { docType: 'Passport', docNo: 'E12345678', expiredDate: '2031-05-06' },
  { docType: 'TaiwanCard', docNo: 'T1', expiredDate: '2029-01-01' },
];
// The rows cover a stored document of the new type, a number that belongs to the stored passport
// and is cleared, a typed number with its own date, and a typed number whose date is the stored
// passport's, where only the date is cleared.
it.each([
  ['TaiwanCard', 'E12345678', '2031-05-06', 'T1', '2029-01-01'],
  ['HomeReturnCard', 'E12345678', '2031-05-06', '', ''],
  ['HomeReturnCard', 'H7654321', '2030-02-02', 'H7654321', '2030-02-02'],
  ['HomeReturnCard', 'H7654321', '2031-05-06', 'H7654321', ''],
])('type %s after %s, valid until %s, gets the number "%s"', (kind, docNo, docExpiredDate, number, end) => {
  expect(documentFor(kind, { docNo, docExpiredDate }, stored)).toEqual({
    docNo: number,
    docExpiredDate: end,
  });
});

it('of several passports, the one that is valid long enough is filled in', () => {
  const [passport] = stored;
  // The first has expired before departure and the second ends one day short of six months. The
  // valid passport comes last in the list, so taking the first match would fail.
  const [old, short] = ['2026-01-01', '2027-09-14'].map(expiredDate => ({
    ...passport,
    docNo: 'E0',
    expiredDate,
  }));
  const typed = { docNo: 'T1', docExpiredDate: '2029-01-01' };
  expect(documentFor('Passport', typed, [old, short, passport], { departureDate }).docNo).toBe('E12345678');
});

it('empty fields are sent as null', () => {
  const none = {
    belongedDeptId: null,
    belongedDeptName: null,
    projectId: null,
    projectName: null,
    approvalNo: null,
  };
  // The blank approval number is trimmed before the check. The project passed as the edited record
  // must not survive either, because the form's empty project fields override it.
  const left = { ...fields, belongedDeptId: '', approvalNo: ' ' };
  expect(passengerOf(left, departureDate, { projectId: 'p1', projectName: '新品发布' })).toMatchObject(none);
});

it('saving keeps the fields that are not in the form, and removes a card that was switched off', () => {
  const aeroplanCards = [{ id: '1', airlineCode: 'MU', cardNo: '600' }];
  const edited = { employeeId: 'lin', email: 'lin@haiyue.example', aeroplanCards };
  // The saved record has cardToggleChecked set to false, so the stored card doesn't switch the
  // toggle on again. In the next check that flag is absent, and the first stored card is used.
  const filled = { ...fields, ...fieldsOf({ ...passengerOf(fields, departureDate), aeroplanCards }) };
  expect(filled).toMatchObject({ hasCard: false });
  expect(fieldsOf(edited)).toMatchObject({ hasCard: true, airlineCode: 'MU', cardNo: '600' });
  // The airline and number are still filled in, but hasCard is false, so no card is chosen for the
  // booking. The list of stored cards stays untouched.
  const saved = passengerOf({ ...fields, airlineCode: 'MU', cardNo: '600' }, departureDate, edited);
  expect(saved).toMatchObject({ ...edited, cardToggleChecked: false, passengerType: 'Adult' });
  expect(saved.aeroplanCard).toBeUndefined();
});
