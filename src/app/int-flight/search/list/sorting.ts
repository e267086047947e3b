import { sumOfYuan } from '@app/shared/format/money';
import { groundMinutes } from '@app/shared/format/flight/flight-routes';
import type { IntFlightOffer } from '../../search-records';

export const IntFlightSortField = { time: 0, price: 1, duration: 2 } as const;
export type IntFlightSortField = (typeof IntFlightSortField)[keyof typeof IntFlightSortField];

/**
 * The directions in which a sort button can sort the list. Each tap on the button moves to the next one.
 * "none" leaves the flight offers in the order of the gateway's response.
 */
export const IntFlightSortDirection = { none: 0, ascending: 1, descending: 2 } as const;
export type IntFlightSortDirection = (typeof IntFlightSortDirection)[keyof typeof IntFlightSortDirection];

export interface IntFlightSortRule {
  type: IntFlightSortField;
  order: IntFlightSortDirection;
}

/** The sort buttons of the list: icon, label, and one label for each direction. */
export const sortRules = [
  { type: IntFlightSortField.time, icon: 'time', descs: ['时间', '早到晚', '晚到早'] },
  { type: IntFlightSortField.price, icon: 'price', descs: ['价格', '低到高', '高到低'] },
  { type: IntFlightSortField.duration, icon: 'time-cost', descs: ['时长', '短到长', '长到短'] },
] as const;

export const defaultSortRule: IntFlightSortRule = {
  type: IntFlightSortField.price,
  order: IntFlightSortDirection.ascending,
};

export const nextRule = (current: IntFlightSortRule, type: IntFlightSortField): IntFlightSortRule => ({
  type,
  order: (((current.type === type ? current.order : 0) + 1) % 3) as IntFlightSortDirection,
});

/** Price of a flight offer with tax, for one adult. */
export const totalOf = ({ price: { adultPrice } }: IntFlightOffer): number =>
  sumOfYuan(adultPrice.ticketFee, adultPrice.taxFee);

/** Travel time in minutes, from the first departure to the last arrival. */
const routeDuration = ({ route: { segments } }: IntFlightOffer): number =>
  segments.reduce((sum, { duration }) => sum + duration, groundMinutes(segments));

const compareText = (one: string, next: string): number => (one < next ? -1 : one > next ? 1 : 0);
const comparators: Record<IntFlightSortField, (one: IntFlightOffer, next: IntFlightOffer) => number> = {
  [IntFlightSortField.time]: ({ route: one }, { route: next }) =>
    compareText(one.segments[0].departure.time, next.segments[0].departure.time),
  [IntFlightSortField.price]: (one, next) => totalOf(one) - totalOf(next),
  [IntFlightSortField.duration]: (one, next) => routeDuration(one) - routeDuration(next),
};

export function sortOffers(
  offers: readonly IntFlightOffer[],
  { type, order }: IntFlightSortRule,
): readonly IntFlightOffer[] {
  if (order === IntFlightSortDirection.none) return offers;
  const direction = order === IntFlightSortDirection.ascending ? 1 : -1;
  return [...offers].sort((one, next) => direction * comparators[type](one, next));
}
