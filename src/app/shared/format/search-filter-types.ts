import type { KeyValueOption } from './key-value-option';

export interface SearchFilterItem {
  keyValue: KeyValueOption;
  isSelected: boolean;
}

export interface SearchFilterGroup {
  filterName: string;
  /** The first item is the one that sets no limit. */
  items: SearchFilterItem[];
  isSelected: boolean;
  isActived?: boolean;
}
