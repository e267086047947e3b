/*
 * Checks which lists each combination of approval and authorisation offers, and that waiting items
 * of a list that isn't offered stay out of the total.
 */
import { badgeText, approvalListsFor, waitingIn } from './approval-lists';

/**
 * The counts differ, so a total of 3, 4 or 7 shows which fields were added.
 */
const numbers = { approvalToAuditNum: 3, authorizeToAuditNum: 4 };

it.each([
  [true, true, '待审批 已审批 待授权 已授权', 7],
  [true, false, '待审批 已审批', 3],
  [false, true, '待授权 已授权', 4],
  [false, false, '', 0],
])('approval %s, authorisation %s: offers "%s" and counts %i', (approval, auth, titles, count) => {
  const lists = approvalListsFor(approval, auth);
  expect(lists.map(({ title }) => title).join(' ')).toBe(titles);
  expect(waitingIn(lists, numbers)).toBe(count);
});

it('the badge shows numbers up to 98', () => expect([98, 99].map(badgeText)).toEqual(['98', '99+']));
