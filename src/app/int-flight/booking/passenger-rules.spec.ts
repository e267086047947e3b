/*
 * Checks how stored people become flight passengers and list items, and how a passenger's gaps
 * become an error text. The tests share one departure day and one employee. The passenger built
 * from that employee passes the check, so the later cases copy it and change a few fields. A test
 * thus shows the effect of its own change alone.
 */
import type { FrequentTraveller, TravelEmployee } from '@app/people/records';
import type { CommonFlightPassenger, CommonFlightPassengerConfig } from '../booking-records';
import {
  buildFlightPassenger,
  buildPassengerListItems,
  checkFlightPassenger,
  getPassengerTypeByAge,
} from './passenger-rules';

const departure = '2027-03-15';
const employee: TravelEmployee = {
  id: 'lin',
  surnameEn: 'LIN',
  givenNameEn: 'ZHIYUAN',
  mobile: '13800138000',
  birthday: '1989-04-12',
  gender: 'Male',
  nationality: 'CN',
  departmentId: 'sales',
  inApprovalWhiteList: false,
  employeeDocs: [
    { docType: 'IdCard', docNo: '320106198904122719' },
    { docType: 'Passport', docNo: 'E12345678', expiredDate: '2031-05-06' },
  ],
};
const complete = buildFlightPassenger(true, employee, departure);

// Age counts full years on the departure day, with 2 and 12 still in the younger group. Someone
// born on 2014-03-16 is 12 on 2027-03-15 and flies as a child; born one day earlier, they are 13
// and an adult. A birthday after departure gives 0 years, so an infant.
it.each([
  ['2025-03-15', 'Infant'],
  ['2027-04-01', 'Infant'],
  ['2024-03-15', 'Child'],
  ['2014-03-16', 'Child'],
  ['2014-03-15', 'Adult'],
])('a passenger born on %s flies as %s', (birthday, type) => {
  expect(getPassengerTypeByAge(birthday, departure)).toBe(type);
});

it('an employee gets their passport, and a traveller without one has to add a document', () => {
  expect(complete).toMatchObject({
    employeeId: 'lin',
    belongedDeptId: 'sales',
    passengerType: 'Adult',
    doc: { docType: 'Passport', docNo: 'E12345678', docExpiredDate: '2031-05-06', countryCode: 'CN' },
  });
  const { employeeDocs, ...person } = employee;
  // Keeps only the ID card, which is not accepted here. The passenger still gets a `doc` with
  // birthday, gender and country, so the error names the three absent details instead of '证件'.
  const traveller = buildFlightPassenger(false, { ...person, docs: employeeDocs!.slice(0, 1) }, departure);
  expect(traveller.employeeId).toBeUndefined();
  expect(checkFlightPassenger(traveller, departure, {}).error).toBe('请补充证件号、证件类型、证件有效期');
});

it("an order contains the country that issued a traveller's passport", () => {
  const docs = [{ docType: 'Passport', docNo: 'E12345678', issueCountry: 'SG' }];
  // A traveller's documents are passed on whole, whereas an employee's are reduced to number, type
  // and expiry date.
  expect(buildFlightPassenger(false, { id: 'sun', docs }, departure).orginDoc).toEqual(docs);
});

it('birthday and gender of the ID card replace other stored values', () => {
  // The ID card number contains 19890412, the birthday, and its second-to-last digit, 1, is odd,
  // which means male. These facts are spread over the person's own fields and so win.
  const { doc } = buildFlightPassenger(
    true,
    { ...employee, birthday: '1998-04-12', gender: 'Female' },
    departure,
  );
  expect(doc).toMatchObject({ birthday: '1989-04-12', gender: 'Male' });
});

it('the passport that is valid long enough is chosen', () => {
  const [, passport] = employee.employeeDocs!;
  // The passport that expires too early comes first, so simply taking the first one would fail
  // this test.
  const employeeDocs = [{ ...passport, docNo: 'E1', expiredDate: '2027-06-01' }, passport];
  expect(buildFlightPassenger(true, { ...employee, employeeDocs }, departure).doc?.docNo).toBe('E12345678');
});

/**
 * Copies the whole `doc`, because the test merges changes only at the top level.
 */
const expiring = (docExpiredDate: string) => ({ doc: { ...complete.doc, docExpiredDate } });
const strict = { projectRequired: true, approvalRequired: true };

// With departure on 2027-03-15, a document must last until 2027-09-15, six months later. Long
// names, hyphens and foreign mobile numbers pass, as only their presence counts here. An approval
// is demanded only if `inApprovalWhiteList` is exactly false, not undefined.
it.each<[Partial<CommonFlightPassenger>, CommonFlightPassengerConfig, string]>([
  [{}, {}, ''],
  [{ givenNameEn: '', mobile: null }, {}, '请补充英文姓名、手机号'],
  [{ givenNameEn: 'JEAN-LUC' }, {}, ''],
  [{ givenNameEn: 'MAXIMILIAN ALEXANDER FRANZ' }, {}, ''],
  [{ mobile: '+85291234567' }, {}, ''],
  [{ doc: undefined }, {}, '请补充证件'],
  [expiring('2027-09-14'), {}, '请补充证件有效期'],
  [expiring('2027-09-15'), {}, ''],
  [{}, strict, '请补充关联项目、审批单号'],
  [{ inApprovalWhiteList: true }, strict, '请补充关联项目'],
  [{ inApprovalWhiteList: undefined, projectId: '1' }, strict, ''],
])('with %o, where the organisation requires %o: "%s"', (changes, config, error) => {
  const passenger = { ...complete, ...changes };
  expect(checkFlightPassenger(passenger, departure, config)).toEqual({ valid: !error, error });
});

it('the list contains the complete names in both languages, and whether a person is an employee', () => {
  // The given name in Chinese is absent, so `nameCn` becomes null instead of a lone surname.
  const names = { surnameCn: '林', surnameEn: 'LIN', givenNameEn: 'ZHIYUAN' };
  expect(
    buildPassengerListItems([
      { ...names, employeeId: '1' },
      { id: '2', employeeId: '', surnameCn: '林', givenNameCn: '远' } as FrequentTraveller,
    ]),
  ).toEqual([
    { passengerId: '1', nameCn: null, nameEn: 'LIN/ZHIYUAN', selected: false, origin: 'employee' },
    { passengerId: '2', nameCn: '林远', nameEn: null, selected: false, origin: 'frequent' },
  ]);
});
