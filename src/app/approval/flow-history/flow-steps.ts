import type { ApprovalHistoryEntry, AuthorizeHistoryEntry } from '../records';
import type { FlowStep } from './flow-history.component';

/**
 * After a rejection, the history doesn't show who rejected the travel approval, although the gateway sends
 * that name (`auditEmployeeName`). It shows all employees who were asked to decide (`toAuditEmployeeNames`).
 */
export function approvalSteps(history: readonly ApprovalHistoryEntry[] | undefined): FlowStep[] {
  return (history ?? []).map(({ status, auditEmployeeName, toAuditEmployeeNames, auditDate }) => {
    const actor = !status || status === 'Passed' ? auditEmployeeName : '';
    return { status, name: actor || toAuditEmployeeNames || '', time: auditDate };
  });
}

export function authorizeSteps(history: readonly AuthorizeHistoryEntry[] | undefined): FlowStep[] {
  return (history ?? []).map(({ status, submitEmployee, auditEmployee, toAuditEmployees, auditTime }) => {
    const auditor = auditEmployee?.name;
    if (!status) return { status, name: submitEmployee?.name ?? '', next: auditor, time: auditTime };
    const names = (toAuditEmployees ?? []).map(({ name }) => name);
    return { status, name: auditor || names.join(','), time: auditTime };
  });
}
