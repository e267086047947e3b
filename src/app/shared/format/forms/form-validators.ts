/*
 * Creates validators that put the message and the refused value into the error, so that a field
 * can show it without a lookup.
 */
import { ValidatorFn } from '@angular/forms';
import { commonValidators } from './common-validators';
import { ValidatorMessages } from './error-texts';

/**
 * A key without an entry in `ValidatorMessages` needs its own `errorTip`, as `positiveRealNumber`
 * does.
 */
const check =
  (key: string, passes: (value: unknown) => boolean, errorTip = ValidatorMessages[key]): ValidatorFn =>
  ({ value }) =>
    value == null || value.length === 0 || passes(value) ? null : { [key]: { errorTip, value } };

/** Validators whose errors contain the message to show: `{ key: { errorTip, value } }`. */
export const FormValidators = {
  ...commonValidators(check),
  nameAll: check('nameAll', value => /^[\u4e00-\u9fa5]+[A-Za-z]*$/.test(String(value))),
  positiveRealNumber(intDigits = 9, decimals = 2): ValidatorFn {
    // The first digit takes one place: with 9, `[1-9]\d{0,8}` accepts 123456789 but not
    // 1234567890.
    const pattern = new RegExp(`^(0|[1-9]\\d{0,${intDigits - 1}})(\\.\\d{1,${decimals}})?$`);
    const tip = `请输入一个最多${intDigits}位整数${decimals}位小数的数字`;
    return check('positiveRealNumber', value => pattern.test(String(value)), tip);
  },
};
