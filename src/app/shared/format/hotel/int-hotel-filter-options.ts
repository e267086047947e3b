/*
 * Supplies the choices and captions of the filter for international hotels. The list methods give
 * the page its starting choices, whose `selected` flags it can change. getDiamondDesc then turns a
 * grade list into a caption, and getPriceDesc does so for a price range, treating maxHotelPrice as
 * "no upper limit".
 */
import { maxHotelPrice } from '@app/core/constants';
import { HotelSortKey } from './hotel-sort-key';

export { INT_HOTEL_DETAIL_KEY, INT_HOTEL_ORDER_DATA_KEY } from '@app/core/constants';

export interface HotelGrade {
  title: string;
  selected: boolean;
  value: string;
}

export interface HotelPriceRange {
  lower: number;
  upper: number;
}

export interface CompositeOption {
  value: string;
  id: string;
  type: string;
  selected: boolean;
}

/**
 * The key becomes the shown `value` and its code the `id`: 大床: '2' with type bedType gives {
 * value: '大床', id: '2', type: 'bedType', selected: false }.
 */
const options = (type: string, ids: Readonly<Record<string, string>>): CompositeOption[] =>
  Object.entries(ids).map(([value, id]) => ({ value, id, type, selected: false }));

/** The filter options for international hotels. Each call returns new objects, which the page can change. */
export const IntHotelFilterOptions = {
  getDiamondList: (): HotelGrade[] => [
    { title: '不限', selected: true, value: '' },
    { title: '经济型', selected: false, value: '2' },
    { title: '三钻/舒适', selected: false, value: '3' },
    { title: '四钻/高档', selected: false, value: '4' },
    { title: '五钻/豪华', selected: false, value: '5' },
  ],

  getPriceCondition: (): { title: string; type: HotelSortKey }[] => [
    { title: '低价优先', type: HotelSortKey.lowPrice },
    { title: '高价优先', type: HotelSortKey.highPrice },
  ],

  getDefaultRoomData: () => ({ roomCount: 1, adultCount: 1, childCount: 0, childAges: [] as number[] }),

  getPriceDesc(range: HotelPriceRange | number): { price?: HotelPriceRange; desc: string } {
    if (typeof range === 'number') return { desc: '￥' };
    const { lower, upper } = range;
    // At or above the maximum, there is no upper limit: a lower end of 300 reads ￥300以上. If the
    // lower end is 0 too, nothing is restricted, so `price` is left out.
    if (upper >= maxHotelPrice) {
      return lower > 0 ? { price: { lower, upper: maxHotelPrice }, desc: `￥${lower}以上` } : { desc: '' };
    }
    if (lower === 0 && upper === 0) return { price: { lower: 0, upper: 50 }, desc: '￥50以下' };
    return { price: range, desc: lower === 0 && upper > 0 ? `￥${upper}以下` : `￥${lower}-${upper}` };
  },

  getDiamondDesc(grades: readonly Pick<HotelGrade, 'title' | 'selected'>[]): string {
    const titles = grades.filter(grade => grade.selected).map(grade => grade.title);
    // Titles are joined without a separator. 不限 disappears only if it is the sole selected title.
    return titles.join('').replace(/^不限$/, '');
  },

  getIntCompositeList: (): { title: string; data: CompositeOption[] }[] => [
    { title: '床型', data: options('bedType', { 单床: '1', 大床: '2', 双床: '3' }) },
    { title: '早餐', data: options('breakfastType', { 含早: '2', 不含早: '1' }) },
  ],
};
