import type { OrderTraveller } from '@app/mine/orders/records';
import type { PersonName } from '@app/people/records';
import { NameUtils } from '@app/shared/format/names/name-utils';

/** All that one person may be called in a list of orders. */
export type NamesOfOne = readonly (string | null | undefined)[];

export const namesOfOne = (person: PersonName): NamesOfOne => [
  NameUtils.getName(person),
  NameUtils.getName(person, true),
];

/** One name may be written in several ways. */
export const plainName = (name: string): string => name.replace(/[\s/]/g, '').toUpperCase();

/** Whether a listed order is for just these people. One that names nobody can't tell, and counts as theirs. */
export function isForPeople(
  travellers: readonly OrderTraveller[] | undefined,
  people: readonly NamesOfOne[],
): boolean {
  if (!travellers?.length) return true;
  const listed = travellers.map(({ travellerName }) => plainName(travellerName));
  return (
    listed.length === people.length &&
    people.every(names => names.some(name => !!name && listed.includes(plainName(name))))
  );
}
