/*
 * Tests the passenger rules as plain functions, with no Angular set-up. The departure date is
 * fixed and passed in, so ages don't depend on the day on which the tests run. Most cases start
 * from one `complete` passenger and one `context` and override a few fields, so each expected
 * error follows from the override or from what the context requires.
 */
import type { TravelEmployee } from '@app/people/records';
import type { FillOrderPassenger } from '../shared/booking-records';
import {
  checkBirthdayError,
  checkedPassenger,
  gpPassengerRequirements,
  gpSkPassengerRequirements,
  missingItemsOf,
  passengerKindsOf,
  passengerOfEmployee,
  passengerOfTraveller,
  tmcPassengerRequirements,
} from './passenger-rules';

const departureDate = '2026-03-10';

// The first two rows are one day apart: a passenger born on 2024-03-11 is still one year old at
// departure, and one born on 2024-03-10 has just turned two. Teenagers, here 12 and 13 years old,
// pay the adult fare.
it.each([
  ['2024-03-11', 'Infant', 'Infant'],
  ['2024-03-10', 'Child', 'Child'],
  ['2014-03-10', 'Teenager', 'Adult'],
  ['2013-03-10', 'Teenager', 'Adult'],
  ['2008-03-10', 'Adult', 'Adult'],
  [undefined, 'Adult', 'Adult'],
])('a passenger born on %s flies as %s and pays as %s', (birthday, age, fare) => {
  expect(passengerKindsOf(birthday, departureDate)).toEqual({ passengerAgeType: age, passengerType: fare });
});

// From 2026-02-28 to the flight are 10 days, fewer than the required 14; from 2026-02-01 they are
// 37. One source that doesn't sell child tickets is enough for an error, and the case of its name
// doesn't matter. The passenger born on 2013-03-09 is 13, so the sources aren't considered.
it.each([
  ['2026-02-28', ['GP'], '未满14天的婴儿不能乘机'],
  ['2026-02-01', ['GP', 'ibeplus'], ''],
  ['2026-02-01', ['GP', 'QUNAR'], '该舱位无法预订婴儿票，请重新查询'],
  ['2024-03-10', ['QUNAR'], '该舱位无法预订婴儿票，请重新查询'],
  ['2021-03-10', ['QUNAR'], '该舱位无法预订儿童票，请重新查询'],
  ['2013-03-09', ['QUNAR'], ''],
  [undefined, ['QUNAR'], ''],
])('the birthday %s in cabins of %j gives the error "%s"', (birthday, sources, text) => {
  expect(checkBirthdayError(birthday, departureDate, sources)).toBe(text);
});

/**
 * Has no project, approval, nationality or proof of being a civil servant, so the cases below have
 * to add what their booking requires.
 */
const complete: FillOrderPassenger = {
  id: '1',
  wasEmployee: true,
  surnameCn: '林',
  givenNameCn: '知远',
  passengerName: '林知远',
  docType: 'IdCard',
  docNo: '11010519491231002X',
  birthday: '1949-12-31',
  gender: 'Female',
};
const context = {
  departureDate,
  lastDay: departureDate,
  priceSources: ['GP'],
  config: { projectRequired: true, approvalRequired: true },
};
const booklet = { docType: 'ResidenceBooklet', docNo: 'A12345' };

// Without `inApprovalWhiteList`, tmc asks for an approval and gp doesn't; an explicit `false`
// makes gp ask too. The ID number ending in 1 has a wrong check digit, as these 17 digits need an
// X. For a passport without nationality, tmc names the nationality separately, while gp reports
// the whole document. The last passport expires on 2026-03-09, one day before the flight.
it.each([
  ['tmc', tmcPassengerRequirements, {}, ['所属项目', '审批单']],
  ['gp', gpPassengerRequirements, {}, ['所属项目', '验证方式']],
  [
    'gp',
    gpPassengerRequirements,
    { inApprovalWhiteList: false, budgetUnitCode: 'U1' },
    ['所属项目', '审批单'],
  ],
  ['tmc', tmcPassengerRequirements, { inApprovalWhiteList: true, projectId: '1' }, []],
  [
    'tmc',
    tmcPassengerRequirements,
    { inApprovalWhiteList: true, projectId: '1', docNo: '110105194912310021' },
    ['证件信息'],
  ],
  [
    'tmc',
    tmcPassengerRequirements,
    { projectId: '1', approvalNo: '1', docType: 'Passport' },
    ['证件信息', '国籍信息'],
  ],
  [
    'tmc',
    tmcPassengerRequirements,
    { projectId: '1', approvalNo: '1', docType: 'Passport', docExpiredDate: '2030-01-01' },
    ['国籍信息'],
  ],
  [
    'gp',
    gpPassengerRequirements,
    { projectId: '1', budgetUnitCode: 'U1', docType: 'Passport', docExpiredDate: '2030-01-01' },
    ['证件信息'],
  ],
  [
    'tmc, with a passport that expires before the flight',
    tmcPassengerRequirements,
    {
      projectId: '1',
      approvalNo: '1',
      docType: 'Passport',
      docExpiredDate: '2026-03-09',
      nationality: 'CN',
    },
    ['证件信息'],
  ],
])(
  'a business booking (%s, %j) finds what a passenger with %j lacks',
  (_line, requirements, change, missing) => {
    // `toEqual` also compares the order, which is the order in which the user reads the errors.
    expect(missingItemsOf({ ...complete, ...change }, requirements, context, true)).toEqual(missing);
  },
);

it('asks a passenger who pays personally for the bank, the only proof that the editor offers', () => {
  // Replaces the whole `config`, so the project and approval requirements of `context` are gone.
  const personal = { ...context, config: { isPersonallyPay: true } };
  expect(missingItemsOf(complete, gpPassengerRequirements, personal, false)).toEqual(['发卡行']);
});

it('accepts a document without an expiry date from a child', () => {
  // The child is six at departure, and GP sells child tickets. The bank code supplies the proof
  // that `gpSkPassengerRequirements` asks for.
  const child = { ...complete, ...booklet, birthday: '2020-01-01', verifyIdentityBankCode: 'ICBC' };
  expect(missingItemsOf(child, gpSkPassengerRequirements, context, false)).toEqual([]);
  // A missing mobile number is accepted, as in the case above, but one that is present must have
  // the right format.
  expect(
    missingItemsOf({ ...child, docNo: '', mobile: '123' }, gpSkPassengerRequirements, context, false),
  ).toEqual(['证件信息', '乘机人手机格式错误']);
});

it('turns colleagues and travellers into passengers', () => {
  // The first document has no number, so the ID card is expected to be chosen. Its birthday,
  // 1949-12-31, then replaces the 1990-01-01 saved for the colleague.
  const docs = [{ docType: 'HomeReturnCard' }, { docType: 'IdCard', docNo: '11010519491231002X' }];
  const colleague: TravelEmployee = {
    id: '5',
    surnameCn: '林',
    givenNameCn: '知·远',
    birthday: '1990-01-01',
    departmentId: 'D1',
    employeeDocs: docs,
  };
  expect(passengerOfEmployee(colleague, '2027-01-10')).toMatchObject({
    employeeId: '5',
    belongedDeptId: 'D1',
    passengerName: '林知·远',
    birthday: '1949-12-31',
    gender: 'Female',
  });
  // Without a document there is no language to follow: `ticketName` tries the Chinese name first
  // and then falls back to the English one. The double space inside the given name is kept.
  const stranger = { id: '6', surnameEn: 'Lin', givenNameEn: 'Zhi  Yuan', docs: [] };
  const traveller = passengerOfTraveller(stranger, '2027-01-10');
  expect(traveller).toMatchObject({ wasEmployee: false, passengerName: 'Lin/Zhi  Yuan' });
  // The list moves to `employeeDocs`, the property that passengers use.
  expect('docs' in traveller).toBe(false);
});

it('checks a passenger of an earlier attempt again', () => {
  // Both the fare type and the error are out of date on purpose: the birthday in 1949 makes this
  // passenger an adult, and the empty config requires nothing more.
  const old = { ...complete, passengerType: 'Child', errorMsg: '该舱位无法预订儿童票' } as const;
  const open = { ...context, config: {} };
  expect(checkedPassenger(old, tmcPassengerRequirements, open, true)).toMatchObject({
    passengerType: 'Adult',
    errorMsg: '',
  });
  // With an empty `passengerName`, the ID card decides that a Chinese name is needed. The missing
  // name and the reason for it are then joined by a comma.
  const unnamed = { ...complete, surnameCn: '', passengerName: '', gender: undefined };
  const { errorMsg } = checkedPassenger(unnamed, tmcPassengerRequirements, open, true);
  expect(errorMsg).toContain('乘机人姓名,您还没有中文名');
  expect(checkedPassenger({ ...complete, gender: '' }, tmcPassengerRequirements, open, true).errorMsg).toBe(
    '林知远: 性别',
  );
});
