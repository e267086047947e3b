const compoundSurnames =
  '司马 诸葛 东方 南宫 皇甫 闻人 夏侯 尉迟 公孙 慕容 卫庄 赫连 宇文 钟离 拓跋 令狐 鲜于 壤驷 有琴 欧阳 东郭 西门 逢纪 上官 巫马 公羊 左丘 公冶 宰父 谷梁 晋楚 闾丘 长孙 司徒 仲孙 轩辕';
export const COMPOUND_SURNAMES: readonly string[] = compoundSurnames.split(' ');

const test = (pattern: RegExp) => (value: unknown) => pattern.test(String(value ?? ''));

export const TextChecks = {
  isChinese: test(/^[\u4e00-\u9fa5]+$/),
  isLetters: test(/^[A-Za-z]+$/),
  /** Whether this is a Chinese mobile number. It must be a text: the number 13800138000 is refused. */
  isMobileNumber: (value: unknown) => typeof value === 'string' && /^1\d{10}$/.test(value),
  isEmail: test(/^[\w\-.\u4e00-\u9fa5]+@[\w\-.]+\.[A-Za-z]{2,8}$/),
  /** 8 to 16 letters, digits or symbols (_ . @), of at least two of these kinds. */
  isPassword: test(/^(?!\d+$)(?![A-Za-z]+$)(?![_.@]+$)[\w.@]{8,16}$/),
  isOtherCardNo: test(/^[A-Za-z0-9]{5,15}$/),
  isFlightTicketNo: test(/^\d{3}[-_]?\d{10}$/),
  startsWithCompoundSurname: (value: unknown) =>
    COMPOUND_SURNAMES.some(surname => String(value ?? '').startsWith(surname)),
};

/** A stricter rule than `isPassword`, for the browser, which suggests new passwords. */
export const passwordRules =
  'minlength: 8; maxlength: 16; required: lower; required: upper; required: digit; allowed: [_.@];';

const isNum = test(/^-?(\d+(\.\d+)?|\.\d+)$/);
const isInt = test(/^-?\d+(\.0+)?$/);
const isPositiveCurrencyOrZero = test(/^\d+(\.\d{1,2})?$/);
const isNegativeCurrencyOrZero = test(/^(-\d+(\.\d{1,2})?|0+(\.0{1,2})?)$/);

function positiveNumberSpecifyDecimalDigitsOrZero(digits: number, value: unknown): boolean {
  return test(new RegExp(`^(\\d+(\\.\\d{1,${digits}})?|0+(\\.0{1,2})?)$`))(value);
}

/** Checks numbers that the user has typed. All checks except `isZInt` accept leading zeros, such as 007. */
export const NumberChecks = {
  isNum,
  /** Accepts 12.0 and 007 as whole numbers, but not .0. */
  isInt,
  isNatural: test(/^\d+$/),
  isZInt: test(/^[1-9]\d*$/),
  isDecimal: (value: unknown) => isNum(value) && !isInt(value),
  isPositiveCurrencyOrZero,
  isNegativeCurrencyOrZero,
  isCurrency: (value: unknown) => isPositiveCurrencyOrZero(value) || isNegativeCurrencyOrZero(value),
  isPositiveCurrency: (value: unknown) => Number(value) > 0 && isPositiveCurrencyOrZero(value),
  isNegativeCurrency: (value: unknown) => Number(value) < 0 && isNegativeCurrencyOrZero(value),
  positiveNumberSpecifyDecimalDigitsOrZero,
  positiveNumberSpecifyDecimalDigits: (digits: number, value: unknown) =>
    Number(value) > 0 && positiveNumberSpecifyDecimalDigitsOrZero(digits, value),
};
