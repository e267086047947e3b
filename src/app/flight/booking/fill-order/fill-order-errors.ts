import { MissingFields } from '@app/booking/missing-fields';

/** Sections of the booking form, from top to bottom. */
const sections = ['people', 'reasons', 'contact', 'voucher', 'rules'] as const;
export type FillOrderSection = (typeof sections)[number];

/**
 * Errors in the form that keep the order from being sent: each has a message and the section to scroll to.
 */
export const fillOrderErrors = new MissingFields(sections, {
  passengers: ['请完善乘机人信息。<br/>', 'people'],
  reasons: ['请选择超标原因。<br/>', 'reasons'],
  customField: ['请填写自定义信息。<br/>', 'contact'],
  rules: ['请先阅读并同意相关文件。<br/>', 'rules'],
  delivery: ['请填写配送信息。<br/>', 'voucher'],
  invoice: ['请填写发票信息。<br/>', 'voucher'],
  contact: ['请完善联系人信息。<br/>', 'contact'],
  adult: ['请至少添加一名18岁以上的成人。<br/> ', 'people'],
  identity: ['公务员身份核验不通过,请修改乘机人信息 。<br/> ', 'people'],
} as const);

export type Missing = Parameters<typeof fillOrderErrors.textsOf>[0];
