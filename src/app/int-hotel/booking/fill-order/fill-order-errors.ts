import { MissingFields } from '@app/booking/missing-fields';
import type { IntHotelPlaceOrderData } from '../../records';

/** Sections of the booking form that can have errors, from top to bottom. */
const sections = ['guests', 'contact', 'customField', 'invoice'] as const;
export type IntHotelFillOrderSection = (typeof sections)[number];

export const intHotelFillOrderErrors = new MissingFields(sections, {
  guests: ['请完善入住人信息', 'guests'],
  customField: ['请填写自定义信息', 'customField'],
  invoice: ['请填写开票信息', 'invoice'],
});

/**
 * Checks the data that the hotel page has stored for the booking form. Returns an error message for each part
 * that is missing.
 */
export function missingData(data: Partial<IntHotelPlaceOrderData> | null | undefined): string[] {
  const { context, detail, ratePlan, roomId, roomData } = data ?? {};
  return [
    !context && '入离时间已失效，请返回上一页重试',
    (!detail || !ratePlan || !roomId) && '未获取到酒店信息，请联系客服人员预订',
    !roomData && '未获取到房间及入住人数量信息，请联系客服人员预订',
  ].filter(text => !!text) as string[];
}
