import type { ApprovalHistoryEntry, AuthorizeHistoryEntry } from '../records';
import type { FlowStep } from './flow-history.component';

/**
 * The steps of a travel approval. An approved step names its approver; a step with another status names all
 * possible approvers.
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
