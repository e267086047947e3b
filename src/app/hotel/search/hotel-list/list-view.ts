import { HotelSortLabels } from '../../hotel-constants';
import type { HotelSearchContext } from '../../records';
import type { HotelListFilterTab } from '../filter-tabs/hotel-filter-tabs.component';
import { HotelDisplayHelper } from '../hotel-display-helper';

/** The filter tabs of the list, each with its current choice. */
export function filterTabs({ searchParams, locationType }: HotelSearchContext): HotelListFilterTab[] {
  const { orderBy, condition } = searchParams ?? {};
  return [
    { default: '智能排序', desc: orderBy && HotelSortLabels[orderBy] },
    {
      default: '价格/星级',
      desc: HotelDisplayHelper.getPriceRangeDesc(condition?.priceRanges, condition?.hotelLevels),
    },
    // A point of interest is shown in the search bar instead.
    { default: '区域位置', desc: locationType === 'Poi' ? undefined : condition?.position },
    { default: '酒店品牌', desc: condition?.brands?.join() },
  ];
}

const blockSize = 10;

/**
 * The hotels to show on the map. The hotel list is divided into blocks of ten; the map gets the block to
 * which the user has scrolled.
 */
export function mapBlockOf<Row>(
  rows: readonly Row[],
  { scrollTop, scrollHeight }: { scrollTop: number; scrollHeight: number },
  screenHeight: number,
): Row[] {
  const rowHeight = scrollHeight / rows.length;
  const block = Math.round((scrollTop - screenHeight / 2) / rowHeight / blockSize);
  const last = Math.floor((rows.length - 1) / blockSize);
  const start = Math.max(0, Math.min(block, last)) * blockSize;
  return rows.slice(start, start + blockSize);
}
