/*
 * Checks the short texts that name a travel approval or an authorisation in a confirmation
 * question. Each table row gives a partial record and the expected text, in which a line break
 * separates the people from the trip or order. An empty part must leave no blank line behind.
 */
import type { ApprovalSheet, AuthorizeSheet } from './records';
import { approvalSubject, authorizationSubject } from './sheet-texts';

/**
 * Allows null, which join turns into an empty text. The names '' and null thus become "、", and
 * both parts are filtered out again.
 */
const people = (...names: (string | null)[]) => names.map(name => ({ name }));
const trip = { travelFrom: '上海', travelDestination: '成都' };

// The gateway sends null for missing fields, which the types of the records leave out.
it.each<[string, object, string]>([
  [
    'names the traveller and the trip',
    { employees: people('周予安'), routes: [trip] },
    '周予安\n上海 - 成都',
  ],
  [
    'counts many travellers',
    { employees: people('周予安', '许念', '江一白', '林知远') },
    '周予安、许念等4人\nSP1',
  ],
  [
    'shortens long names',
    { employees: people('A'.repeat(99)), routes: [trip] },
    `${'A'.repeat(30)}…\n上海 - 成都`,
  ],
  ['without names, shows the trip', { employees: people('', null), routes: [trip] }, '上海 - 成都'],
  [
    'without a trip, shows the reason',
    { employees: null, routes: [{ travelFrom: null }], travelReason: '展会' },
    '展会',
  ],
])('the question about a travel approval %s', (_name, sheet, expected) => {
  // The row is spread last, so it can replace the defaults. 'SP1' appears only where a row has
  // neither a trip nor a reason.
  expect(approvalSubject({ id: '1', approvalNo: 'SP1', ...sheet } as ApprovalSheet)).toBe(expected);
});

it.each<[string, object, string]>([
  [
    'names the traveller and the order',
    { travellerName: '周予安', orderDesc: '上海 - 北京 机票超标', bigOrderNo: '26' },
    '周予安\n上海 - 北京 机票超标',
  ],
  ['without a description, shows the order number', { travellerName: null, bigOrderNo: '26' }, '订单号 26'],
  ['is empty without any of them', { travellerName: '', orderDesc: null }, ''],
])('the question about an authorisation %s', (_name, sheet, expected) => {
  expect(authorizationSubject(sheet as AuthorizeSheet)).toBe(expected);
});
