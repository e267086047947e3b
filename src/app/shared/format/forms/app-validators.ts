/*
 * Turns plain checks into Angular validators through `check`, which sets the form of the error and
 * lets empty values pass before the check runs. `commonValidators` takes the same `check` as its
 * factory, so the shared validators report errors in this form, too. Validators that depend on
 * another field take its control and read its value at each validation, not when the form is
 * built.
 */
import { AbstractControl, ValidationErrors, ValidatorFn } from '@angular/forms';
import { DocType } from '@app/core/constants/documents';
import { commonValidators } from './common-validators';
import { dayjs } from '../dates/dayjs';
import { chineseToday } from '../dates/timestamp-of';
import { isForeignPermanentResidentId } from '../documents/document-numbers';
import { NumberChecks, TextChecks } from './text-checks';

/**
 * Null, undefined, '' and [] count as empty. 0 and blanks such as '  ' don't, so they go on to the
 * check.
 */
const isEmpty = (value: unknown) => String(value ?? '') === '';

/**
 * Creates a validator that reports the error `key` if the value doesn't pass. It accepts an empty field,
 * which the `required` validator reports.
 */
const check =
  (key: string, passes: (value: unknown) => boolean, error: unknown = true): ValidatorFn =>
  control =>
    isEmpty(control.value) || passes(control.value) ? null : { [key]: error };

const common = commonValidators(check);
const foreignCard = check('foreignCard', isForeignPermanentResidentId);

const docNoChecks: Partial<Record<string, ValidatorFn>> = {
  [DocType.idCard]: common.idcard,
  [DocType.foreignCard]: foreignCard,
  [DocType.homeReturnCard]: common.otherCard,
  [DocType.passport]: common.otherCard,
  [DocType.taiwanCard]: common.otherCard,
};

/** Validators whose errors contain no message, such as `{ mobile: true }`. */
export const AppValidators = {
  ...common,
  foreignCard,
  currency: check('currency', NumberChecks.isCurrency),
  positiveCurrencyOrZero: check('positiveCurrencyOrZero', NumberChecks.isPositiveCurrencyOrZero),
  positiveCurrency: check('positiveCurrency', NumberChecks.isPositiveCurrency),
  negativeCurrencyOrZero: check('negativeCurrencyOrZero', NumberChecks.isNegativeCurrencyOrZero),
  negativeCurrency: check('negativeCurrency', NumberChecks.isNegativeCurrency),
  flightTicketNo: check('flightTicketNo', TextChecks.isFlightTicketNo),

  // Angular doesn't run this validator again when only `other` changes, so the caller has to
  // revalidate this field then.
  dateTimeLaterThan: (other: AbstractControl) =>
    check(
      'dateTimeLaterThan',
      value => isEmpty(other.value) || dayjs(value as string).isAfter(other.value, 'minute'),
    ),
  dateNotEarlierThanToday: check(
    'dateNotEarlierThanToday',
    value => !dayjs(value as string).isBefore(chineseToday(), 'day'),
  ),
  dateNotLaterThan: (other: AbstractControl) =>
    check(
      'dateNotLaterThan',
      value => isEmpty(other.value) || !dayjs(value as string).isAfter(other.value, 'day'),
    ),
  // `digits` must be at least 1, since it is the upper bound in `\d{1,digits}`. Zero is refused,
  // also as 0.0.
  positiveNumberSpecifyDecimalDigits: (digits: number) =>
    check(
      'positiveNumberSpecifyDecimalDigits',
      value => NumberChecks.positiveNumberSpecifyDecimalDigits(digits, value),
      { requiredDigits: digits },
    ),
  // A type without an entry in `docNoChecks` gives no error. The error key depends on the type,
  // such as `otherCard` for a passport.
  docNoByType:
    (docType: AbstractControl): ValidatorFn =>
    (control): ValidationErrors | null =>
      docNoChecks[docType.value]?.(control) ?? null,
};
