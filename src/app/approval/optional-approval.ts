import { includesId } from '@app/core/navigation/same-id';

/** The application of a trip that its user may also book without it. */
export interface OptionalApproval {
  readonly approvalNo: string;
  readonly travellerIds: readonly string[];
}

interface Person {
  readonly id?: string;
  readonly approvalId?: string;
  readonly approvalNo?: string;
}

export const isOfferedTo = (
  optionalApproval: OptionalApproval | undefined,
  id: string | undefined,
): boolean => !!optionalApproval && includesId(optionalApproval.travellerIds, id);

/** Whom the application names starts with its number; another one stays. */
export function withOffered<T extends Person>(person: T, optionalApproval: OptionalApproval | undefined): T {
  if (!optionalApproval || person.approvalNo || !isOfferedTo(optionalApproval, person.id)) return person;
  return { ...person, approvalId: optionalApproval.approvalNo, approvalNo: optionalApproval.approvalNo };
}
