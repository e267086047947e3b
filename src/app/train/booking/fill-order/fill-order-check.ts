import { MissingFields } from '@app/booking/missing-fields';
import type { TrainPassenger } from '../../booking-records';
import { isTooYoung } from '../passengers/train-passengers';

const sections = ['people', 'contact', 'field', 'invoice'] as const;
export type FillOrderSection = (typeof sections)[number];

/**
 * A message for each incomplete part of the booking form. If several parts are incomplete, their messages are
 * shown in this order.
 */
export const fillOrderErrors = new MissingFields(sections, {
  invoice: ['请填写发票信息', 'invoice'],
  contact: ['请完善联系人', 'contact'],
  customField: ['请填写自定义信息', 'field'],
  nobody: ['请先选择乘客', 'people'],
  passengers: ['请完善乘客信息', 'people'],
  notAdult: ['只支持成人订票', 'people'],
} as const);

export const missingPeople = (passengers: readonly TrainPassenger[]) => ({
  nobody: !passengers.length,
  passengers: passengers.some(({ inValidDocMsg, errorMsg }) => inValidDocMsg || errorMsg),
  notAdult: passengers.some(isTooYoung),
});
