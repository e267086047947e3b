/*
 * Angular form validators for the number and the expiry date of a travel document. An empty value
 * passes, so a form that needs one must also have a `required` check.
 */
import { ValidatorFn } from '@angular/forms';
import { DocRegex } from '@app/core/constants/documents';
import { DateUtils } from '../dates/date-utils';
import { chineseToday } from '../dates/timestamp-of';
import { isIdentityCardNo } from './document-numbers';

const pattern =
  (passes: (value: string) => boolean, message: string): ValidatorFn =>
  ({ value }) =>
    !value || passes(String(value)) ? null : { pattern: message };

/** Validates a document's expiry date. `day` is the last day of the trip, "YYYY-MM-DD". */
const validOn =
  (day: string | undefined): ValidatorFn =>
  ({ value }) => {
    const end = DateUtils.getYearMmDd(value);
    if (!end) return null;
    // Both tests compare "YYYY-MM-DD" texts, whose order is that of the dates. A document still
    // passes on its last valid day.
    if (end < chineseToday()) return { expired: '证件已过期' };
    return day && end < day ? { expired: '证件在行程结束前到期' } : null;
  };

export const DocValidators = {
  docNo: pattern(value => DocRegex.passport.test(value), '只支持5-15位数字、字母'),
  idCard: pattern(isIdentityCardNo, '身份证格式错误'),
  validOn,
};
