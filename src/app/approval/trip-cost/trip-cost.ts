import type { PolicyImplementMixed } from '@app/policy/policy-implement';

/** Who bears the cost of a traveller, and which application allows the trip. */
export interface TripCost {
  departmentId: string;
  departmentName: string;
  projectId?: string;
  projectName?: string;
  /** A typed number stands in both. */
  approvalId?: string;
  approvalNo?: string;
}

/** What the organisation asks about the cost; what is not set is not asked. */
export type CostPolicy = Partial<
  Pick<
    PolicyImplementMixed,
    'projectEnabled' | 'projectRequired' | 'approvalEnabled' | 'approvalRequired' | 'inputApprovalNoEnabled'
  >
>;

interface Rules {
  policy: CostPolicy;
  /** Not for a traveller whom the organisation exempts. */
  approvalNeeded: boolean;
  /** The application came with the login: there is nothing to choose. */
  isLocked: boolean;
  /** The organisation has no departments. */
  hasNoDepartments?: boolean;
}

export type CostField = 'department' | 'project' | 'approval';

/** What is still to be chosen. */
export function missingCosts(cost: Partial<TripCost>, rules: Rules): CostField[] {
  const { projectEnabled, projectRequired, approvalEnabled, approvalRequired } = rules.policy;
  const isApprovalWanted = approvalEnabled && approvalRequired && rules.approvalNeeded && !rules.isLocked;
  const wanted: [field: CostField, isMissing: boolean | undefined][] = [
    ['department', !rules.hasNoDepartments && !cost.departmentId],
    ['project', projectEnabled && projectRequired && !cost.projectId],
    ['approval', isApprovalWanted && !(cost.approvalId || cost.approvalNo)],
  ];
  return wanted.filter(([, isMissing]) => isMissing).map(([field]) => field);
}
