import type { KeyValueOption } from './key-value-option';

export interface SearchFilterItem {
  keyValue: KeyValueOption;
  isSelected: boolean;
}

export interface SearchFilterGroup {
  filterName: string;
  /** The first option is the one for no limit. */
  items: SearchFilterItem[];
  isSelected: boolean;
  isActived?: boolean;
}
