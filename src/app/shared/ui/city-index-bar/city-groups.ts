/** An entry of the city, airport and station pickers. */
export interface CityIndexItem<Extra = unknown> {
  key: string;
  value: string;
  /** The romanised name, whose first character orders and groups the list. */
  letter?: string;
  /** The page's own record, handed back untouched. */
  extraInfo?: Extra;
}

export interface CityGroups {
  /** In order of first appearance. */
  groupKeys: string[];
  /** Group key to the position of the group's first entry. */
  indexMap: Map<string, number>;
  /** The same the other way round. */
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

/** Where rows of one height lie, with a header before the first row of each group. */
export class RowPositions {
  private readonly headers: readonly number[];

  constructor(
    private readonly count: number,
    keysMap: ReadonlyMap<number, string>,
    private readonly rowHeight: number,
  ) {
    this.headers = [...keysMap.keys()];
  }

  /** The top of a row with its header; that of the row after the last is the whole height. */
  topOf(row: number): number {
    return row * this.rowHeight + this.headers.filter(header => header < row).length * headerHeight;
  }

  /** The row that covers this height. */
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
