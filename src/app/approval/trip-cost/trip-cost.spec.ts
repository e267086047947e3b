import { missingCosts } from './trip-cost';

const policy = { projectEnabled: true, projectRequired: true, approvalEnabled: true, approvalRequired: true };
const rules = { policy, approvalNeeded: true, isLocked: false };
const department = { departmentId: '1', departmentName: '财务部' };

it.each([
  ['nothing is chosen', {}, rules, 'department project approval'],
  ['all is chosen', { ...department, projectId: '2', approvalId: '3' }, rules, ''],
  ['a number without an id', { ...department, projectId: '2', approvalNo: 'SP1' }, rules, ''],
  ['there are no departments', { projectId: '2', approvalId: '3' }, { ...rules, hasNoDepartments: true }, ''],
  ['the traveller is exempt', department, { ...rules, approvalNeeded: false }, 'project'],
  ['the sheet came with the login', department, { ...rules, isLocked: true }, 'project'],
  [
    'projects and approval are switched off',
    department,
    { ...rules, policy: { ...policy, projectEnabled: false, approvalEnabled: false } },
    '',
  ],
])('%s: the costs %o with the rules %o lack "%s"', (_name, cost, all, missing) => {
  expect(missingCosts(cost, all).join(' ')).toBe(missing);
});
