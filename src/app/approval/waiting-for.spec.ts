/*
 * Checks the texts for an order that waits for an authorisation or a travel approval; each list
 * holds the travellers of one order.
 */
import { awaitedApproval, awaitedAuthorization } from './waiting-for';

/**
 * The names belong to the second step, whose status matches that of the traveller.
 */
const waiting = (...names: string[]) => ({
  authorizeStatus: 'WaitAuthorize',
  authorizeHis: [
    { status: null, toAuditEmployees: [] },
    { status: 'WaitAuthorize', toAuditEmployees: names.map(name => ({ name })) },
  ],
});

// 甲 decides for two travellers in the second row, but is named once.
it.each([
  ['', [undefined, { authorizeStatus: 'None' }, { ...waiting('甲'), authorizeStatus: 'Passed' }]],
  ['待 甲，乙 授权', [waiting('甲'), undefined, waiting('甲', '乙')]],
  ['待授权', [{ authorizeStatus: 'WaitAuthorize' }]],
])('the text for a pending authorisation is "%s"', (text, travellers) => {
  expect(awaitedAuthorization(travellers)).toBe(text);
});

it.each([
  ['出差申请待审批', [{}, { approvalNo: 'SP1', approvalStatus: 'WaitApproval' }]],
  ['', [{ approvalNo: 'SP1', approvalStatus: 'Passed' }]],
  ['', [{ approvalNo: '', approvalStatus: 'WaitApproval' }]],
])('the text "%s" for the travel approvals %o', (text, travellers) => {
  expect(awaitedApproval(travellers)).toBe(text);
});
