import type { ApprovalSheet, CreateApprovalRequest } from './records';

const dayOf = (date = '') => date.slice(0, 10);

/** Whether a travel approval was created by this request: same trip, reason and travellers. */
export function isCreatedBy(sheet: ApprovalSheet, request: CreateApprovalRequest): boolean {
  const [route] = sheet.routes ?? [];
  const ids = (request.employees as { id?: string }[]).map(({ id }) => id);
  // The gateway may leave out the travellers of a travel approval. They are not compared then.
  const travellerIds = (sheet.travellers ?? []).map(({ employeeId }) => employeeId).filter(Boolean);
  return (
    sheet.travelReason?.trim() === request.travelReason.trim() &&
    route?.travelFrom === request.travelFrom &&
    route.travelDestination === request.travelDestination &&
    dayOf(route.travelDateStart) === dayOf(request.travelDateStart) &&
    dayOf(route.travelDateEnd) === dayOf(request.travelDateEnd) &&
    (!travellerIds.length ||
      (travellerIds.length === ids.length && travellerIds.every(id => ids.includes(id))))
  );
}
