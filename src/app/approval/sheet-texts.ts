import type { ApprovalRoute, ApprovalSheet } from './records';

type Route = Partial<ApprovalRoute>;

/** Who travels, in one text. */
export const travellersOf = ({ employees }: Pick<ApprovalSheet, 'employees'>): string =>
  (employees ?? []).map(({ name }) => name).join('、');

const placesOf = ({ travelFrom, travelDestination }: Route): string =>
  `${travelFrom ?? ''} - ${travelDestination ?? ''}`;

/** Some gateways send the time of day along. */
const dayOf = (date = ''): string => date.slice(0, 10);

const datesOf = ({ travelDateStart, travelDateEnd }: Route): string =>
  `${dayOf(travelDateStart)} 至 ${dayOf(travelDateEnd)}`;

/** What a sheet says about its legs: one line a leg. */
export function legTexts({ routes }: Pick<ApprovalSheet, 'routes'>) {
  const legs = routes ?? [];
  return {
    places: legs.map(placesOf),
    dates: legs.map(datesOf),
    transports: legs.map(({ transport }) => transport ?? ''),
  };
}
