import type { DeliveryAddress } from '../records';

const texts = ['consignee', 'mobile', 'province', 'city', 'area', 'address'] as const;

export const isSameAddress = (one: DeliveryAddress, other: DeliveryAddress): boolean =>
  texts.every(name => one[name].trim() === other[name].trim());

/**
 * Returns the address that the user added last. The gateway doesn't tell its id, so this is the address whose
 * id wasn't in the address book before. If there are several, the one with the same texts.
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
