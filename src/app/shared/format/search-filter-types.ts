import type { KeyValueOption } from './key-value-option';

export interface SearchFilterItem {
  keyValue: KeyValueOption;
  isSelected: boolean;
}

export interface SearchFilterGroup {
  filterName: string;
  /** The first option, such as "不限", sets no limit. */
  items: SearchFilterItem[];
  isSelected: boolean;
  isActived?: boolean;
}
