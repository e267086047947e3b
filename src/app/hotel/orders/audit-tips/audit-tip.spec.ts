/*
 * Checks which state `auditTipOf` picks for a guest, and whether it counts as waiting.
 */
import type { HotelOrderGuest } from '../../order-records';
import { auditTipOf } from './audit-tip';

// The columns are the approval status, the authorisation status and the expected tip as text. With
// "WaitApproval" and "WaitAuthorize" together, the approval wins, but a passed approval gives way
// to a requested authorisation.
it.each([
  [undefined, undefined, undefined],
  [undefined, 'None', undefined],
  [undefined, '', undefined],
  ['Passed', 'None', 'ApprovalStatus Passed false'],
  ['Passed', undefined, 'ApprovalStatus Passed false'],
  ['Passed', 'WaitAuthorize', 'OrderAuthorizeStatus WaitAuthorize true'],
  ['Passed', 'Rejected', 'OrderAuthorizeStatus Rejected false'],
  ['WaitApproval', 'WaitAuthorize', 'ApprovalStatus WaitApproval true'],
  [undefined, 'Passed', 'OrderAuthorizeStatus Passed false'],
])("a guest's state with approval %s, authorisation %s", (approvalStatus, authorizeStatus, expected) => {
  const tip = auditTipOf({
    guestName: '许念',
    approvalInfo: approvalStatus && { id: '1', approvalStatus },
    overrun: authorizeStatus === undefined ? undefined : { authorizeStatus },
  } as HotelOrderGuest);
  // `tip &&` keeps a missing tip undefined instead of turning it into text.
  expect(tip && `${tip.dictionary} ${tip.status} ${tip.isWaiting}`).toBe(expected);
});

it('a guest without a travel approval waits for none', () => {
  // Both the id and the number are empty, so the status alone must not produce a tip.
  const approvalInfo = { id: '', approvalNo: '', approvalStatus: 'WaitApproval' };
  expect(auditTipOf({ guestName: '许念', approvalInfo } as HotelOrderGuest)).toBeUndefined();
});
