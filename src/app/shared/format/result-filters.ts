import type { SearchFilterGroup } from './search-filter-types';

/** Tests whether a list item matches at least one of the selected options (`keys`) of a filter. */
export type FilterTest<T> = (item: T, keys: readonly string[]) => boolean;

/**
 * Returns the items that match all selected filters. `tests` has the test for each filter, by `filterName`. A
 * filter without a test matches no item.
 */
export function filterResults<T>(
  items: readonly T[],
  chosen: readonly SearchFilterGroup[],
  tests: Readonly<Partial<Record<string, FilterTest<T>>>>,
): T[] {
  const filters = chosen.map(group => ({
    test: tests[group.filterName],
    keys: group.items.filter(item => item.isSelected).map(item => item.keyValue.key),
  }));
  return items.filter(item => filters.every(({ test, keys }) => !!test?.(item, keys)));
}
