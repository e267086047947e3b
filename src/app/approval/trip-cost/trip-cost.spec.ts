/*
 * Checks which required cost fields missingCosts reports as empty, with one table row for each mix
 * of chosen values and rules. The expected text joins the fields with blanks, so it fixes their
 * order as well.
 */
import { missingCosts } from './trip-cost';

const policy = { projectEnabled: true, projectRequired: true, approvalEnabled: true, approvalRequired: true };
/**
 * hasNoDepartments is absent here, which makes the department required in each row that doesn't
 * add the flag.
 */
const rules = { policy, approvalNeeded: true, isLocked: false };
const department = { departmentId: '1', departmentName: '财务部' };

it.each([
  ['the user has chosen nothing', {}, rules, 'department project approval'],
  ['the user has chosen everything', { ...department, projectId: '2', approvalId: '3' }, rules, ''],
  [
    'the travel approval has a number but no id',
    { ...department, projectId: '2', approvalNo: 'SP1' },
    rules,
    '',
  ],
  [
    'the organisation has no departments',
    { projectId: '2', approvalId: '3' },
    { ...rules, hasNoDepartments: true },
    '',
  ],
  ['the traveller needs no travel approval', department, { ...rules, approvalNeeded: false }, 'project'],
  ['the travel approval came with the login', department, { ...rules, isLocked: true }, 'project'],
  [
    'projects and travel approvals are switched off',
    department,
    { ...rules, policy: { ...policy, projectEnabled: false, approvalEnabled: false } },
    '',
  ],
])('%s: the costs %o with the rules %o lack "%s"', (_name, cost, all, missing) => {
  // An empty list joins to '', the text in rows where nothing is missing.
  expect(missingCosts(cost, all).join(' ')).toBe(missing);
});
