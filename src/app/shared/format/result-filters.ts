import type { SearchFilterGroup } from './search-filter-types';

/** Whether an item fits at least one of the chosen keys of a filter group. */
export type FilterTest<T> = (item: T, keys: readonly string[]) => boolean;

/**
 * The items of a loaded list that fit all chosen filter groups. Each product passes its tests by the name of
 * the group; a group without a test fits no item.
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
