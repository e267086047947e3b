/*
 * Checks how history entries become the steps shown on screen, above all whose name each step
 * displays. Every row passes a single entry to `approvalSteps` or `authorizeSteps` and reads the
 * one step that comes back.
 */
import type { ApprovalHistoryEntry, AuthorizeHistoryEntry } from '../records';
import { approvalSteps, authorizeSteps } from './flow-steps';

it.each<[ApprovalHistoryEntry, string]>([
  [{ status: null, auditEmployeeName: '周予安', toAuditEmployeeNames: '林知远' }, '周予安'],
  [{ auditEmployeeName: '周予安', toAuditEmployeeNames: '林知远' }, '周予安'],
  [{ status: null, toAuditEmployeeNames: '林知远' }, '林知远'],
  [{ status: 'Passed', auditEmployeeName: '林知远', toAuditEmployeeNames: '林知远、沈嘉禾' }, '林知远'],
  [{ status: 'Rejected', auditEmployeeName: '林知远', toAuditEmployeeNames: '沈嘉禾' }, '沈嘉禾'],
  [{ status: 'WaitApproval', toAuditEmployeeNames: '林知远' }, '林知远'],
])('the name in the approval step %o: %s', (entry, name) => {
  expect(approvalSteps([entry])[0].name).toBe(name);
});

/**
 * A step without a status names the submitter, with the auditor as `next`. Otherwise a single
 * auditor takes precedence over the joined list.
 */
const people = [{ name: '林知远' }, { name: '沈嘉禾' }];
it.each<[AuthorizeHistoryEntry, string, string | undefined]>([
  [{ status: null, submitEmployee: { name: '周予安' }, auditEmployee: people[0] }, '周予安', '林知远'],
  [{ status: 'WaitAuthorize', toAuditEmployees: people }, '林知远,沈嘉禾', undefined],
  [{ status: 'Rejected', auditEmployee: people[1], toAuditEmployees: people }, '沈嘉禾', undefined],
])('the names in the authorisation step %o: %s %s', (entry, name, next) => {
  // If `next` is undefined, the spread adds nothing, so that property isn't compared.
  expect(authorizeSteps([entry])[0]).toMatchObject({ name, ...(next && { next }) });
});
