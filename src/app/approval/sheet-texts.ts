import { chineseTimeOf, timestampOf } from '@app/shared/format/dates/timestamp-of';
import type { ApprovalRoute, ApprovalSheet, AuthorizeSheet } from './records';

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

const longest = 30;
const inShort = (text: string): string => (text.length > longest ? `${text.slice(0, longest)}…` : text);

/** Shortens the names of many travellers, such as "周予安、许念等12人". */
function namesInShort(names: string): string {
  const people = names.split('、').filter(name => name.trim());
  return people.length > 3
    ? `${inShort(people.slice(0, 2).join('、'))}等${people.length}人`
    : inShort(people.join('、'));
}

const subject = (names: string, about: string): string =>
  [namesInShort(names), inShort(about)].filter(Boolean).join('\n');

/** Names a travel approval in a question: its travellers, and below them the trip. */
export function approvalSubject(sheet: ApprovalSheet): string {
  const trip = sheet.routes?.find(({ travelFrom, travelDestination }) => travelFrom || travelDestination);
  return subject(travellersOf(sheet), trip ? placesOf(trip) : sheet.travelReason || (sheet.approvalNo ?? ''));
}

/** Names an authorisation in a question: its travellers, and below them the order. */
export const authorizationSubject = ({ travellerName, orderDesc, bigOrderNo }: AuthorizeSheet): string =>
  subject(travellerName ?? '', orderDesc || (bigOrderNo ? `订单号 ${bigOrderNo}` : ''));
