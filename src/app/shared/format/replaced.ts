/** A copy of the list with another item at one index. */
export const replaced = <Item>(list: readonly Item[], place: number, item: Item): Item[] =>
  list.map((other, index) => (index === place ? item : other));
