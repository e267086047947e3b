const email = /(^([A-Za-z0-9_\-.\u4e00-\u9fa5])+@([A-Za-z0-9_\-.])+\.([A-Za-z]{2,8})$)/;

export const AppRegex = {
  /** Characters of the picture captcha. */
  verifyCodeRegx: /^[A-Za-z0-9]{4}$/,
  flightMobile: /^(13[0-9]|14[0-9]|15[0-9]|16[0-9]|17[0-9]|18[0-9]|19[0-9])[0-9]{8}$/,
  mobile: /^1[0-9]{10}$/,
  telRegx: /^(\+\d{2}-)?(0\d{2,3}-)?\d{7,8}$/,
  email,
  /** An e-mail address or a mobile number. */
  indentifyRegx: new RegExp(`${email.source}|^1\\d{10}$`),
  /** 8 to 16 characters of at least two kinds: letters, digits or other signs. */
  password: '(?!^(\\d+|[a-zA-Z]+|[~!@#$%^&*?_]+)$)^[\\w~!@#$%^&*?]{8,16}$',
  enName: /^[A-Za-z ]{1,50}$/,
  cnName: /^[\u4e00-\u9fa5]{1,}.{0,}/,
  notCnName: /^[^\u4e00-\u9fa5]{1,}.{0,}/,
  searchEnName: /(\/|[A-Z])/i,
  pureCN: /^[\u4e00-\u9fa5]+[a-zA-Z]*$/,
  pureEN: /^[a-zA-Z ]+$/,
  firstLetter: /[A-Z]/,
  /** SMS code. */
  captchaRegx: /^\d{6}$/,
  /** Tax number on an invoice. */
  registrationNo: /^[a-zA-Z0-9]{15}$|^[a-zA-Z0-9]{18}$|^[a-zA-Z0-9]{20}$/,
} as const;
