import type { DeliveryAddress } from '../records';

const comparedFields = ['consignee', 'mobile', 'province', 'city', 'area', 'address'] as const;

export const isSameAddress = (one: DeliveryAddress, other: DeliveryAddress): boolean =>
  comparedFields.every(name => (one[name] ?? '').trim() === (other[name] ?? '').trim());

/**
 * Finds the address that the user has just created. The gateway doesn't return its id, so it is the address
 * with a new id. If several ids are new, it is the address with the texts that the user typed.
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
