import { chineseTimeOf, timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { ApprovalRoute, ApprovalSheet } from './records';

type Route = Partial<ApprovalRoute>;

/** The names of all travellers in one text. */
export const travellersOf = ({ employees }: Pick<ApprovalSheet, 'employees'>): string =>
  (employees ?? []).map(({ name }) => name).join('、');

const placesOf = ({ travelFrom, travelDestination }: Route): string =>
  `${travelFrom ?? ''} - ${travelDestination ?? ''}`;

/**
 * Removes the time, which the gateway may send with a date. If the time has a time zone, returns the day in
 * China.
 */
export function dayOf(date = ''): string {
  const moment = timestampOf(date);
  return Number.isNaN(moment) ? date : chineseTimeOf(moment).slice(0, 10);
}

const datesOf = ({ travelDateStart, travelDateEnd }: Route): string =>
  `${dayOf(travelDateStart)} 至 ${dayOf(travelDateEnd)}`;

/** The places, dates and means of transport of a travel approval, with one text for each route. */
export function legTexts({ routes }: Pick<ApprovalSheet, 'routes'>) {
  const legs = routes ?? [];
  return {
    places: legs.map(placesOf),
    dates: legs.map(datesOf),
    transports: legs.map(({ transport }) => transport ?? ''),
  };
}
