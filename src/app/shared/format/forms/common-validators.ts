/*
 * Combines a table of plain checks with a factory, so that validator sets share names and rules
 * while each factory decides what an error looks like. Angular's validators and `required` bypass
 * the factory and keep their own errors.
 */
import { ValidatorFn, Validators } from '@angular/forms';
import { isIdentityCardNo } from '../documents/document-numbers';
import { NumberChecks, TextChecks } from './text-checks';
import { required } from './blanks';

/**
 * Each key becomes both the validator's name and its error key. `enOrNum` accepts "abc" or "12.5"
 * but not "a1", since neither of its checks takes a mixture.
 */
const checks = {
  enOrNum: (value: unknown) => TextChecks.isLetters(value) || NumberChecks.isNum(value),
  cn: TextChecks.isChinese,
  en: TextChecks.isLetters,
  num: NumberChecks.isNum,
  int: NumberChecks.isInt,
  natural: NumberChecks.isNatural,
  zInt: NumberChecks.isZInt,
  decimal: NumberChecks.isDecimal,
  mobile: TextChecks.isMobileNumber,
  email: TextChecks.isEmail,
  idcard: isIdentityCardNo,
  otherCard: TextChecks.isOtherCardNo,
  password: TextChecks.isPassword,
};

/**
 * Returns the validators that `AppValidators` and `FormValidators` have in common. `create` makes a validator
 * from a check, since the errors of the two look different.
 */
export function commonValidators(create: (key: string, passes: (value: unknown) => boolean) => ValidatorFn) {
  // `create` gets only two arguments, so a factory's third parameter keeps its default.
  const own = Object.entries(checks).map(([key, passes]) => [key, create(key, passes)]);
  return {
    required,
    requiredTrue: Validators.requiredTrue,
    min: Validators.min,
    max: Validators.max,
    minLength: Validators.minLength,
    maxLength: Validators.maxLength,
    pattern: Validators.pattern,
    nullValidator: Validators.nullValidator,
    compose: Validators.compose,
    composeAsync: Validators.composeAsync,
    ...(Object.fromEntries(own) as Record<keyof typeof checks, ValidatorFn>),
  };
}
