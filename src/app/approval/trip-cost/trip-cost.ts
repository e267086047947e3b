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

interface Rules {
  policy: Pick<
    PolicyImplementMixed,
    'projectEnabled' | 'projectRequired' | 'approvalEnabled' | 'approvalRequired'
  >;
  /** Not for a traveller whom the organisation exempts. */
  approvalNeeded: boolean;
  /** The application came with the login: there is nothing to choose. */
  isLocked: boolean;
}

export type CostField = 'department' | 'project' | 'approval';

/** What is still to be chosen. */
export function missingCosts(cost: Partial<TripCost>, rules: Rules): CostField[] {
  const { projectEnabled, projectRequired, approvalEnabled, approvalRequired } = rules.policy;
  const isApprovalWanted = approvalEnabled && approvalRequired && rules.approvalNeeded && !rules.isLocked;
  const wanted: [field: CostField, isMissing: boolean][] = [
    ['department', !cost.departmentId],
    ['project', projectEnabled && projectRequired && !cost.projectId],
    ['approval', isApprovalWanted && !(cost.approvalId || cost.approvalNo)],
  ];
  return wanted.filter(([, isMissing]) => isMissing).map(([field]) => field);
}
