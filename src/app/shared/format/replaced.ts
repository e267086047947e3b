/** Returns a copy of the list in which the item at index `place` is replaced. */
export const replaced = <Item>(list: readonly Item[], place: number, item: Item): Item[] =>
  list.map((other, index) => (index === place ? item : other));
