import type { SearchFilterGroup } from './search-filter-types';

/** Whether an item fits the chosen keys of a group; one of them is enough. */
export type FilterTest<T> = (item: T, keys: readonly string[]) => boolean;

/**
 * The items of a loaded list that pass every chosen group. Each product brings its tests, by the name of the group;
 * a group without one lets nothing pass.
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
