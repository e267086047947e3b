import { includesId } from '@app/core/navigation/same-id';

/** The application of a trip that its user may also book without it. */
export interface OfferedApplication {
  readonly approvalNo: string;
  readonly travellerIds: readonly string[];
}

interface Person {
  readonly id?: string;
  readonly approvalId?: string;
  readonly approvalNo?: string;
}

export const isOfferedTo = (offered: OfferedApplication | undefined, id: string | undefined): boolean =>
  !!offered && includesId(offered.travellerIds, id);

/** Whom the application names starts with its number; another one stays. */
export function withOffered<T extends Person>(person: T, offered: OfferedApplication | undefined): T {
  if (!offered || person.approvalNo || !isOfferedTo(offered, person.id)) return person;
  return { ...person, approvalId: offered.approvalNo, approvalNo: offered.approvalNo };
}
