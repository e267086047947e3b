/*
 * Checks when a listed travel approval counts as the one a request created. Each row changes some
 * fields of a matching sheet and states whether it must still match.
 */
import { isCreatedBy } from './created-approval';
import type { ApprovalSheet, CreateApprovalRequest } from './records';

const trip = { travelFrom: '上海', travelDestination: '宁波' };
/**
 * The reason ends with a blank that the sheet lacks, and the sheet's dates carry a time, so a
 * match depends on trimming and on comparing days only.
 */
const request = {
  ...trip,
  travelReason: '设备验收 ',
  travelDateStart: '2027-01-10',
  travelDateEnd: '2027-01-12',
  employees: [
    { id: 'lin', surnameCn: '林', givenNameCn: '知远' },
    { id: 'zhou', surnameEn: 'ZHOU', givenNameEn: 'YUAN' },
  ],
} as CreateApprovalRequest;
const sheet = {
  travelReason: '设备验收',
  routes: [{ ...trip, travelDateStart: '2027-01-10 00:00:00', travelDateEnd: '2027-01-12 00:00:00' }],
} as ApprovalSheet;
const travellers = (...ids: string[]) => ({ travellers: ids.map(employeeId => ({ employeeId })) });
const named = (...names: string[]) => ({ employees: names.map(name => ({ name })) });

// The order of the travellers does not matter. Empty ids count as not sent, so the names decide,
// and without names the trip alone is enough.
it.each<[Partial<ApprovalSheet>, boolean]>([
  [travellers('zhou', 'lin'), true],
  [travellers(), true],
  [travellers('', ''), true],
  [{}, true],
  [travellers('lin'), false],
  [travellers('lin', 'xu'), false],
  [named('林知远', 'Zhou/Yuan'), true],
  [{ ...travellers('', ''), ...named('林知远', '许念') }, false],
  [named('林知远'), false],
  [{ travelReason: '客户拜访' }, false],
  [{ routes: [{ ...sheet.routes![0], travelDateEnd: '2027-01-13' }] }, false],
])('a listed travel approval with %o is the one that was requested: %s', (fields, expected) => {
  expect(isCreatedBy({ ...sheet, ...fields }, request)).toBe(expected);
});
