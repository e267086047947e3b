import { includesId } from '@app/core/navigation/same-id';

/** A travel approval that the user may use for a trip, but need not. */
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

/**
 * Gives a person the number of the travel approval, if it names the person and they have no other number yet.
 */
export function withOptionalApproval<T extends Person>(
  person: T,
  optionalApproval: OptionalApproval | undefined,
): T {
  if (!optionalApproval || person.approvalNo || !isOfferedTo(optionalApproval, person.id)) return person;
  return { ...person, approvalId: optionalApproval.approvalNo, approvalNo: optionalApproval.approvalNo };
}
