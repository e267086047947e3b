import type { DeliveryAddress } from '../records';

const texts = ['consignee', 'mobile', 'province', 'city', 'area', 'address'] as const;

export const isSameAddress = (one: DeliveryAddress, other: DeliveryAddress): boolean =>
  texts.every(name => one[name].trim() === other[name].trim());

/**
 * Finds the address that the last create request added: the only one whose id was unknown before. The create
 * response has no id, and the address book isn't sorted by date. If several ids are new, the address texts
 * decide.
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
