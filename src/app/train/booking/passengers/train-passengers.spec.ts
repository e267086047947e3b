/*
 * Covers the way from a person's record to a train passenger, and from there to the order request,
 * with plain function calls and no Angular test bed. One complete employee record is the base; the
 * cases override some of its fields and compare name, birthday, gender and error message. Frequent
 * travellers reuse that record, but keep their documents in `docs` instead of `employeeDocs`.
 */
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import {
  type PassengerRules,
  bookingPassengerOf,
  passengerOfEmployee,
  passengerOfTraveller,
} from './train-passengers';

const names = { surnameCn: '林', givenNameCn: '远', surnameEn: 'LIN', givenNameEn: 'YUAN' };
/**
 * This number yields 1949-12-31 and Female, while the employee record says 1990-01-01 and Male.
 * The results therefore show which source was used.
 */
const idCard = { docType: 'IdCard', docNo: '11010519491231002X' };
const passport = {
  docType: 'Passport',
  docNo: 'E1',
  expiredDate: '2030-01-01T00:00:00',
  issueCountry: 'GB',
};
const employee: TravelEmployee = {
  id: '7',
  ...names,
  gender: 'Male',
  birthday: '1990-01-01',
  mobile: '138',
  nationality: 'CN',
  employeeDocs: [idCard],
};
/**
 * The departure date lies between the passport dates in the cases: 2027-01-09 is one day too
 * early, 2030-01-01 is still valid.
 */
const rules: PassengerRules = {
  policy: {},
  departureDate: '2027-01-10',
  validDocs: ['IdCard', 'Passport', 'HKMAPassCard'],
};
/**
 * Spread over a record, this leaves only the Latin name, with which a passport is accepted.
 */
const foreigner = { surnameCn: '', givenNameCn: '' };

// Each row holds a title, the changes to the employee, the policy, and the expected name,
// birthday, gender and error message. An empty message means that the record is complete.
// Otherwise it consists of the name, a colon and the missing fields; without a name it starts with
// a space.
it.each<[string, Partial<TravelEmployee>, PassengerRules['policy'], unknown[]]>([
  ['birthday and gender come from the ID card number', {}, {}, ['林远', '1949-12-31', 'Female', '']],
  [
    'with a passport the English name is used',
    { ...foreigner, employeeDocs: [passport] },
    {},
    ['LIN/YUAN', '1990-01-01', 'Male', ''],
  ],
  [
    'with a Chinese name a passport is not accepted',
    { employeeDocs: [passport] },
    {},
    ['林远', '1990-01-01', 'Male', '林远: 证件信息'],
  ],
  [
    'an ID card with a mistake in its number counts as missing',
    {
      birthday: '1949-12-31',
      gender: 'Female',
      employeeDocs: [{ docType: 'IdCard', docNo: '110105194912310021' }],
    },
    {},
    ['林远', '1949-12-31', 'Female', '林远: 证件信息'],
  ],
  [
    'a passport that expires before the journey counts as missing',
    { ...foreigner, employeeDocs: [{ ...passport, expiredDate: '2027-01-09' }] },
    {},
    ['LIN/YUAN', '1990-01-01', 'Male', 'LIN/YUAN: 证件信息'],
  ],
  [
    'the valid one of two passports is used',
    { ...foreigner, employeeDocs: [{ ...passport, expiredDate: '2027-01-09' }, passport] },
    {},
    ['LIN/YUAN', '1990-01-01', 'Male', ''],
  ],
  [
    'an empty record lists every missing field',
    { ...foreigner, surnameEn: '', gender: '', birthday: '', mobile: '', employeeDocs: [] },
    {},
    ['', '', '', ' 乘机人姓名,证件信息,性别,手机号,出生日期'],
  ],
  [
    'project and travel approval are missing if the policy requires them',
    { inApprovalWhiteList: false },
    { projectRequired: true, approvalRequired: true },
    ['林远', '1949-12-31', 'Female', '林远: 所属项目,审批单'],
  ],
  [
    'no travel approval is missing if the employee record does not ask for one',
    {},
    { approvalRequired: true },
    ['林远', '1949-12-31', 'Female', ''],
  ],
])('an employee becomes a passenger: %s', (_name, change, policy, expected) => {
  // `change` is spread last, so its `employeeDocs` replace the ID card of the base record instead
  // of joining it.
  const passenger = passengerOfEmployee({ ...employee, ...change }, { ...rules, policy });
  const { passengerName, birthday, gender, errorMsg } = passenger;
  expect([passengerName, birthday, gender, errorMsg]).toEqual(expected);
});

it('a frequent traveller with a passport is incomplete at first, but needs no project', () => {
  const traveller: FrequentTraveller = { ...employee, ...foreigner, docs: [passport] };
  const policy = { projectRequired: true };
  // The issuing country makes no difference here: both passports leave the document information
  // missing. The project is not listed, although the policy requires one.
  for (const issueCountry of ['GB', 'CN']) {
    const docs = [{ ...passport, issueCountry }];
    const passenger = passengerOfTraveller({ ...traveller, docs }, { ...rules, policy });
    expect(passenger.errorMsg).toBe('LIN/YUAN: 证件信息');
  }
  // Born on 2012-01-11, the child is 14 on the departure date, one day short of 15.
  const child = { ...traveller, docs: [], birthday: '2012-01-11' };
  expect(passengerOfTraveller(child, rules).passengerType).toBe('Teenager');
});

it.each([
  ['IdCard', '林远'],
  ['HomeReturnCard', '林远'],
  ['Passport', 'LIN/YUAN'],
])('employees and frequent travellers have the same name on the ticket: %s', (docType, name) => {
  const docs = [{ docType, docNo: 'H1' }];
  // The passport row drops the Chinese surname but keeps the given name. A Chinese name without
  // its surname doesn't count, so the Latin one is used.
  const person = { ...employee, surnameCn: docType === 'Passport' ? '' : '林', nationality: 'GB' };
  expect(passengerOfEmployee({ ...person, employeeDocs: docs }, rules).passengerName).toBe(name);
  expect(passengerOfTraveller({ ...person, docs }, rules).passengerName).toBe(name);
});

it('the order request contains only the fields of a passenger that the gateway needs', () => {
  // The stored date has a time part, which the request must not contain: 2035-06-01T00:00:00 is
  // sent as 2035-06-01.
  const employeeDocs = [{ ...idCard, expiredDate: '2035-06-01T00:00:00' }];
  const passenger = passengerOfEmployee({ ...employee, employeeDocs, departmentId: 'D' }, rules);
  const sent = bookingPassengerOf(passenger, []);
  expect(sent).toMatchObject({ id: '7', referenceId: '7', belongedDeptId: 'D', expiredDate: '2035-06-01' });
  // `toMatchObject` ignores additional properties, so the absence of these fields needs its own
  // check. The department is sent as `belongedDeptId`, not under its old name.
  for (const field of ['employeeDocs', 'nationality', 'errorMsg', 'inValidDocMsg', 'departmentId'])
    expect(sent).not.toHaveProperty(field);
});
