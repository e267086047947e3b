import { includesId } from '@app/core/navigation/same-id';
import type { TravelEmployee } from '@app/people/records';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { comparableName } from '@app/shared/format/names/printed-text';
import type { ApprovalSheet, CreateApprovalRequest } from './records';
import { dayOf } from './sheet-texts';

/**
 * Whether the travel approval is for these employees. If the gateway leaves out their ids, their names are
 * compared. True if it sends neither.
 */
function isFor(
  { travellers = [], employees = [] }: ApprovalSheet,
  people: readonly TravelEmployee[],
): boolean {
  const ids = travellers.map(({ employeeId }) => employeeId).filter(Boolean);
  if (ids.length && ids.length === travellers.length) {
    return ids.length === people.length && people.every(({ id }) => includesId(ids, id));
  }
  const names = employees.map(({ name }) => comparableName(name)).filter(Boolean);
  const isNamed = (person: TravelEmployee) =>
    [false, true].some(isEnglish => names.includes(comparableName(NameUtils.getName(person, isEnglish))));
  return !names.length || (names.length === people.length && people.every(isNamed));
}

/** Whether a travel approval was created by this request: same trip, reason and travellers. */
export function isCreatedBy(sheet: ApprovalSheet, request: CreateApprovalRequest): boolean {
  const [route] = sheet.routes ?? [];
  return (
    sheet.travelReason?.trim() === request.travelReason.trim() &&
    route?.travelFrom === request.travelFrom &&
    route.travelDestination === request.travelDestination &&
    dayOf(route.travelDateStart) === dayOf(request.travelDateStart) &&
    dayOf(route.travelDateEnd) === dayOf(request.travelDateEnd) &&
    isFor(sheet, request.employees as TravelEmployee[])
  );
}
