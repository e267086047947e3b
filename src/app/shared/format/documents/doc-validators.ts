import { ValidatorFn } from '@angular/forms';
import { DocRegex } from '@app/core/constants/documents';
import { isIdentityCardNo } from './document-numbers';

const pattern =
  (passes: (value: string) => boolean, message: string): ValidatorFn =>
  ({ value }) =>
    !value || passes(String(value)) ? null : { pattern: message };

export const DocValidators = {
  docNo: pattern(value => DocRegex.passport.test(value), '只支持5-15位数字、字母'),
  idCard: pattern(isIdentityCardNo, '身份证格式错误'),
};
