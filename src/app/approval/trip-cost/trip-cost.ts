import type { PolicyImplementMixed } from '@app/policy/policy-implement';

/** The department and project that pay for a traveller, and the travel approval of the trip. */
export interface TripCost {
  departmentId: string;
  departmentName: string;
  projectId?: string;
  projectName?: string;
  /** A typed number is stored in both fields. */
  approvalId?: string;
  approvalNo?: string;
}

/** The fields that the organisation requires for the costs of a trip. Absent fields are not required. */
export type CostPolicy = Partial<
  Pick<
    PolicyImplementMixed,
    'projectEnabled' | 'projectRequired' | 'approvalEnabled' | 'approvalRequired' | 'inputApprovalNoEnabled'
  >
>;

interface Rules {
  policy: CostPolicy;
  /** False for a traveller whom the organisation exempts. */
  approvalNeeded: boolean;
  /** The travel approval came with the login and can't be changed. */
  isLocked: boolean;
  /** The organisation has no departments. */
  hasNoDepartments?: boolean;
}

export type CostField = 'department' | 'project' | 'approval';

/** The required fields that are still empty. */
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
