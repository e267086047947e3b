import { firstPositions } from '@app/shared/resources/text-order';

/** An entry in the lists from which users select cities, airports or stations. */
export interface CityIndexItem<Extra = unknown> {
  key: string;
  value: string;
  /** The entry's name in pinyin. The list groups its entries by the first letter of this name. */
  letter?: string;
  /** Any record, such as the airport. The page gets it back when the user selects the entry. */
  extraInfo?: Extra;
}

export interface CityGroups {
  /** The first letters of the entries, in the order of the list. */
  groupKeys: string[];
  /** For each first letter, the index of its first entry. */
  indexMap: Map<string, number>;
  /** The reverse of `indexMap`: from the index of a letter's first entry to the letter. */
  keysMap: Map<number, string>;
}

export function groupCities(cities: readonly Pick<CityIndexItem, 'letter'>[]): CityGroups {
  const indexMap = firstPositions(cities, city => city.letter);
  const keysMap = new Map([...indexMap].map(([key, position]) => [position, key]));
  return { groupKeys: [...indexMap.keys()], indexMap, keysMap };
}

const headerHeight = 30;

/**
 * Calculates the positions of the rows in a city list. All rows have the same height, and there is a header
 * before each letter's first row.
 */
export class RowPositions {
  private readonly headers: readonly number[];

  constructor(
    private readonly count: number,
    keysMap: ReadonlyMap<number, string>,
    private readonly rowHeight: number,
  ) {
    this.headers = [...keysMap.keys()];
  }

  /**
   * Returns the distance of a row from the top of the list, in px. For the index after the last row, this is
   * the height of the list.
   */
  topOf(row: number): number {
    return row * this.rowHeight + this.headers.filter(header => header < row).length * headerHeight;
  }

  /** Returns the index of the row at this distance from the top of the list. */
  rowAt(top: number): number {
    let [low, high] = [0, Math.max(0, this.count - 1)];
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (this.topOf(middle) <= top) low = middle;
      else high = middle - 1;
    }
    return low;
  }
}
