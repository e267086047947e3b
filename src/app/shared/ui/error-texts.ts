export type ErrorTexts = Readonly<Record<string, string>>;

/** Input rows and error lists word their errors differently. */
export const rowErrorTexts: ErrorTexts = {
  required: '必填项',
  pattern: '输入格式错误',
  email: '邮箱格式错误',
  mobile: '请输入正确格式的手机号',
  notExist: '不存在',
};

export const listErrorTexts: ErrorTexts = {
  required: '必填项',
  pattern: '格式错误',
  email: '格式错误',
  mobile: '格式错误',
  invalid: '不存在',
};
