import type { PolicyImplementMixed } from '@app/policy/policy-implement';

/** The department and project that pay for a traveller, and the travel approval of the trip. */
export interface TripCost {
  departmentId: string;
  departmentName: string;
  projectId?: string;
  projectName?: string;
  /** The travel approval. If the user has typed its number, both fields contain that number. */
  approvalId?: string;
  approvalNo?: string;
}

/**
 * Whether a booking form asks for a project and a travel approval, and whether they are required. Absent
 * settings count as false.
 */
export type CostPolicy = Partial<
  Pick<
    PolicyImplementMixed,
    'projectEnabled' | 'projectRequired' | 'approvalEnabled' | 'approvalRequired' | 'inputApprovalNoEnabled'
  >
>;

interface Rules {
  policy: CostPolicy;
  /** False for a traveller who needs no travel approval. */
  approvalNeeded: boolean;
  /** True if the travel approval came with the login and the user can't change it. */
  isLocked: boolean;
  /** True if the organisation has no departments. */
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
