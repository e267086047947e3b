/*
 * Turns hotel data into short display texts, with an empty text where the data is missing.
 */
import type { DictItem } from '@app/shared/resources/records';

export interface RatePlanPrice {
  /** The price of the whole stay, in yuan. */
  readonly salesAmount: number;
  /** The price of each night. */
  readonly dayPrices?: readonly unknown[] | null;
}

/**
 * Without night prices, the whole amount counts as one night. 1000 for three nights gives "333".
 */
export function averagePriceText(plan: RatePlanPrice | null | undefined): string {
  if (!plan) return '';
  return String(Math.round(plan.salesAmount / (plan.dayPrices?.length || 1)));
}

const suggestionKinds: Readonly<Record<string, string>> = {
  history: '搜索历史',
  district: '行政区',
  businesszone: '商圈',
  railwaystation: '火车站',
  hospital: '医院',
  viewspot: '景点',
  airport: '机场',
  college: '学校',
  exhibitioncenter: '展馆',
  brand: '品牌',
  metrostation: '地铁',
  keyword: '关键字',
  examinationpoint: '汽车站',
};

/**
 * Case doesn't matter: "ViewSpot" gives 景点. An unknown kind is returned as it came.
 */
export function suggestionKindName(kind: string | null | undefined): string {
  return suggestionKinds[(kind ?? '').toLowerCase()] ?? kind ?? '';
}

export interface HotelMeal {
  readonly mealType?: string;
  readonly mealAmountKnown?: boolean;
  readonly mealAmount?: number;
}

/**
 * The amount shows only if it is marked as known and above 0. Otherwise the name stands alone.
 */
export function mealText(meal: HotelMeal, item: DictItem | undefined): string {
  if (!item) return '';
  const amount = meal.mealAmountKnown ? (meal.mealAmount ?? 0) : 0;
  return amount > 0 ? `${item.nameCn} x ${amount} 份` : item.nameCn;
}
