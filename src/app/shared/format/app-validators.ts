/*
 * Turns plain yes-or-no checks into Angular form validators. `check` binds a test to an error key
 * and lets empty values through, so the tests themselves never receive null or an empty text.
 * Rules that depend on a second control or a number of digits are functions that return a
 * validator. The framework's validators are spread first, so a rule below with the same key would
 * replace its namesake.
 */
import { AbstractControl, ValidationErrors, ValidatorFn } from '@angular/forms';
import { DocType } from '@app/core/constants/documents';
import { dayjs } from './dayjs';
import { isForeignPermanentResidentId, isIdentityCardNo } from './document-numbers';
import { frameworkValidators } from './framework-validators';
import { NumberChecks, TextChecks } from './text-checks';

/**
 * Null, undefined and '' are empty; 0 and false are not, because they become "0" and "false".
 */
const isEmpty = (value: unknown) => String(value ?? '') === '';

/** An empty field passes; `required` is a rule of its own. */
const check =
  (key: string, passes: (value: unknown) => boolean, error: unknown = true): ValidatorFn =>
  control =>
    isEmpty(control.value) || passes(control.value) ? null : { [key]: error };

/**
 * The test is passed without its object, here and below, so it must not rely on `this`.
 */
const idcard = check('idcard', isIdentityCardNo);
const foreignCard = check('foreignCard', isForeignPermanentResidentId);
const otherCard = check('otherCard', TextChecks.isOtherCardNo);

/**
 * A document type without an entry has no number rule, so `docNoByType` accepts any number for it.
 */
const docNoChecks: Partial<Record<string, ValidatorFn>> = {
  [DocType.idCard]: idcard,
  [DocType.foreignCard]: foreignCard,
  [DocType.homeReturnCard]: otherCard,
  [DocType.passport]: otherCard,
  [DocType.taiwanCard]: otherCard,
};

/** Validators that report `{ key: true }`. */
export const AppValidators = {
  ...frameworkValidators,
  enOrNum: check('enOrNum', value => TextChecks.isLetters(value) || NumberChecks.isNum(value)),
  cn: check('cn', TextChecks.isChinese),
  en: check('en', TextChecks.isLetters),
  num: check('num', NumberChecks.isNum),
  int: check('int', NumberChecks.isInt),
  natural: check('natural', NumberChecks.isNatural),
  zInt: check('zInt', NumberChecks.isZInt),
  decimal: check('decimal', NumberChecks.isDecimal),
  mobile: check('mobile', TextChecks.isMobileNumber),
  email: check('email', TextChecks.isEmail),
  otherCard,
  idcard,
  foreignCard,
  password: check('password', TextChecks.isPassword),
  currency: check('currency', NumberChecks.isCurrency),
  positiveCurrencyOrZero: check('positiveCurrencyOrZero', NumberChecks.isPositiveCurrencyOrZero),
  positiveCurrency: check('positiveCurrency', NumberChecks.isPositiveCurrency),
  negativeCurrencyOrZero: check('negativeCurrencyOrZero', NumberChecks.isNegativeCurrencyOrZero),
  negativeCurrency: check('negativeCurrency', NumberChecks.isNegativeCurrency),
  flightTicketNo: check('flightTicketNo', TextChecks.isFlightTicketNo),

  // Reads `other` at each run, but Angular runs a validator only when its own control is updated.
  // After a change to `other`, call `updateValueAndValidity` on this control. Seconds don't count:
  // 10:00:50 is not later than 10:00:10.
  dateTimeLaterThan: (other: AbstractControl) =>
    check(
      'dateTimeLaterThan',
      value => isEmpty(other.value) || dayjs(value as string).isAfter(other.value, 'minute'),
    ),
  dateNotEarlierThanToday: check(
    'dateNotEarlierThanToday',
    value => !dayjs(value as string).isBefore(dayjs(), 'day'),
  ),
  // Times are ignored, so 23:59 passes against 08:00 on the same day. An empty `other` sets no
  // limit.
  dateNotLaterThan: (other: AbstractControl) =>
    check(
      'dateNotLaterThan',
      value => isEmpty(other.value) || !dayjs(value as string).isAfter(other.value, 'day'),
    ),
  // The error carries the limit instead of `true`, so that a message can show it: for 2 digits, `{
  // requiredDigits: 2 }`.
  positiveNumberSpecifyDecimalDigits: (digits: number) =>
    check(
      'positiveNumberSpecifyDecimalDigits',
      value => NumberChecks.positiveNumberSpecifyDecimalDigits(digits, value),
      { requiredDigits: digits },
    ),
  // Chooses the rule at each run, so it follows the selected type. The error has the key of that
  // rule, for example `idcard`, and not `docNoByType`.
  docNoByType:
    (docType: AbstractControl): ValidatorFn =>
    (control): ValidationErrors | null =>
      docNoChecks[docType.value]?.(control) ?? null,
};
