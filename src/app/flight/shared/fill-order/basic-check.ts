/** What can keep an order from being placed, in the order in which it is told. */
const texts = {
  passengers: '请完善乘机人信息。<br/>',
  reasons: '请选择超标原因。<br/>',
  customField: '请填写自定义信息。<br/>',
  rules: '请先阅读并同意相关文件。<br/>',
  delivery: '请填写配送信息。<br/>',
  invoice: '请填写发票信息。<br/>',
  contact: '请完善联系人信息。<br/>',
  adult: '请至少添加一名18岁以上的成人。<br/> ',
  identity: '公务员身份核验不通过,请修改乘机人信息 。<br/> ',
} as const;

export type Missing = Partial<Record<keyof typeof texts, boolean>>;

/** Empty when nothing is missing; each line names what it asks for. */
export const missingMessage = (missing: Missing): string =>
  (Object.keys(texts) as (keyof typeof texts)[])
    .filter(item => missing[item])
    .map(item => texts[item])
    .join('');
