/** A copy of a list, with something else in one of its places. */
export const replaced = <Item>(list: readonly Item[], place: number, item: Item): Item[] =>
  list.map((other, index) => (index === place ? item : other));
