/** An entry of the city, airport and station pickers. */
export interface CityIndexItem<Extra = unknown> {
  key: string;
  value: string;
  /** The romanised name, whose first character orders and groups the list. */
  letter?: string;
  /** The page's own record, returned unchanged. */
  extraInfo?: Extra;
}

export interface CityGroups {
  /** In order of first appearance. */
  groupKeys: string[];
  /** For each group key the index of the group's first entry. */
  indexMap: Map<string, number>;
  /** The same reversed: the group key for the index of its first entry. */
  keysMap: Map<number, string>;
}

export function groupCities(cities: readonly Pick<CityIndexItem, 'letter'>[]): CityGroups {
  const indexMap = new Map<string, number>();
  cities.forEach((city, position) => {
    const key = (city.letter ?? '').charAt(0).toUpperCase();
    if (!indexMap.has(key)) indexMap.set(key, position);
  });
  const keysMap = new Map([...indexMap].map(([key, position]) => [position, key]));
  return { groupKeys: [...indexMap.keys()], indexMap, keysMap };
}

const headerHeight = 30;

/** The positions of rows of equal height, with a header before the first row of each group. */
export class RowPositions {
  private readonly headers: readonly number[];

  constructor(
    private readonly count: number,
    keysMap: ReadonlyMap<number, string>,
    private readonly rowHeight: number,
  ) {
    this.headers = [...keysMap.keys()];
  }

  /** The top of a row with its header. For the row after the last one this is the height of the list. */
  topOf(row: number): number {
    return row * this.rowHeight + this.headers.filter(header => header < row).length * headerHeight;
  }

  /** The row at this height. */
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
