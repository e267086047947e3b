import type { AbstractControl, ValidationErrors } from '@angular/forms';

export type ErrorTexts = Readonly<Record<string, string>>;

/** The default error messages of form fields. Pages can replace them for single fields. */
export const ValidatorMessages: ErrorTexts = {
  required: '必填项',
  enOrNum: '请输入英文字母或数字',
  cn: '请输入中文',
  en: '请输入英文字母',
  num: '请输入数字',
  int: '请输入整数',
  natural: '请输入非负整数',
  zInt: '请输入正整数',
  decimal: '请输入小数',
  mobile: '请输入正确的手机号码',
  email: '请输入正确的邮箱地址',
  password: '请输入8-16位,字母、数字和.@_符号的组合',
  idcard: '请输入正确的证件号码',
  nameAll: '必须已中文开头，拼音之后不可再输入汉字',
  otherCard: '证件号码中只能包含5-15位数字，字母',
  foreignCard: '请输入正确的证件号码',
};

/** The error messages of `CommonInputRowComponent`. Pages can change them with `errorConfig`. */
export const rowErrorTexts: ErrorTexts = {
  required: ValidatorMessages['required'],
  pattern: '输入格式错误',
  email: '邮箱格式错误',
  mobile: '请输入正确格式的手机号',
  notExist: '不存在',
};

export const listErrorTexts: ErrorTexts = {
  required: ValidatorMessages['required'],
  pattern: '格式错误',
  email: '格式错误',
  mobile: '格式错误',
  invalid: '不存在',
};

const withLimit: Readonly<Record<string, (error: ValidationErrors) => string>> = {
  min: error => `不能小于 ${error['min']}`,
  max: error => `不能大于 ${error['max']}`,
  maxlength: error => `最多输入${error['requiredLength']}个字`,
  minlength: error => `最少输入${error['requiredLength']}个字`,
};

/** Returns the message for a field's first error. `messages` take precedence over the default texts. */
export function errorText(
  errors: ValidationErrors | null | undefined,
  messages?: ErrorTexts | null,
): string | null {
  const key = Object.keys(errors ?? {})[0];
  if (!errors || !key) return null;
  const candidate = messages?.[key] ?? errors[key];
  if (typeof candidate === 'string') return candidate;
  return withLimit[key]?.(errors[key]) ?? ValidatorMessages[key] ?? null;
}

/** Returns the error message of a field, or an empty text if the user hasn't left the field yet. */
export const shownError = (control: AbstractControl | null, messages?: ErrorTexts): string =>
  (control?.touched && errorText(control.errors, messages)) || '';
