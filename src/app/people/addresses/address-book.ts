import type { DeliveryAddress } from '../records';

const texts = ['consignee', 'mobile', 'province', 'city', 'area', 'address'] as const;

export const isSameAddress = (one: DeliveryAddress, other: DeliveryAddress): boolean =>
  texts.every(name => one[name].trim() === other[name].trim());

/**
 * The entry that a create has added. The gateway answers no id and promises no order, so it is the one that was
 * not in the book before; with several of those, or when little of the book was known, the texts decide.
 */
export function findCreated(
  book: readonly DeliveryAddress[],
  created?: { address: DeliveryAddress; knownIds: ReadonlySet<unknown> },
): DeliveryAddress | undefined {
  if (!created) return book.at(-1);
  const added = book.filter(({ id }) => !created.knownIds.has(id));
  const candidates = added.length ? added : book;
  return candidates.find(entry => isSameAddress(entry, created.address)) ?? candidates.at(-1);
}
