/*
 * Tests the plain checks first, then the validators built from them, and last the helpers that
 * walk through a form. The checks run on bare values from a table. The validators run on a new
 * `FormControl` for each value, without a form around it. The form helpers get a nested form with
 * a list of passengers, because they have to find invalid fields at any depth.
 */
import { FormArray, FormControl, FormGroup, ValidatorFn, Validators } from '@angular/forms';
import { AppValidators } from './app-validators';
import { required } from './blanks';
import { dayFromToday } from '../dates/day-text';
import { DocValidators } from '../documents/doc-validators';
import { FormUtils, FormValidationUtils } from './form-utils';
import { FormValidators } from './form-validators';
import { NumberChecks, TextChecks, passwordRules } from './text-checks';

/**
 * One lookup for both sets, so that a case can name its check by key.
 */
const checks = { ...TextChecks, ...NumberChecks };
/**
 * Each case holds the name of a check, the values it must accept and the values it must refuse.
 */
const cases: [keyof typeof checks, unknown[], unknown[]][] = [
  ['isChinese', ['王明'], ['王ming', '王 明', '']],
  ['isMobileNumber', ['13800138000'], [13800138000, '1380013800', '23800138000']],
  ['isEmail', ['张三@a-b.cn', 'a.b@c.d.museum'], ['a@b.c', 'a@b.abcdefghi', 'a@b', 'a b@c.cn']],
  [
    'isPassword',
    ['abcd1234', 'abcdefg.', '1234567_'],
    ['12345678', 'abcdefgh', '.@_.@_.@', 'abc1234', 'abcd1234abcd12345', 'abcd123!'],
  ],
  [
    'isFlightTicketNo',
    ['7811234567890', '781-1234567890', '781_1234567890'],
    ['781--1234567890', '781 1234567890'],
  ],
  ['startsWithCompoundSurname', ['司马一', '欧阳'], ['王司马', '', null]],
  ['isNum', ['12', '-1.5', '.5', 3], ['+1', '1.', '1e3', '', '-']],
  ['isInt', ['12.0', '007', 12], ['12.5', '.0']],
  ['isDecimal', ['.5', '.0', '12.5'], ['12.0', 'a']],
  ['isZInt', ['10'], ['0', '01', '-1']],
  ['isPositiveCurrency', ['0.01', '12.5'], ['0', '0.00', '-1', '1.234']],
  ['isNegativeCurrencyOrZero', ['-1.25', '0.00', '00'], ['1', '0.000']],
];

it.each(cases)('%s', (name, good, bad) => {
  const check = checks[name] as (value: unknown) => boolean;
  // Comparing the wrongly judged values with an empty list makes a failure show which values they
  // are.
  expect(good.filter(value => !check(value))).toEqual([]);
  expect(bad.filter(value => check(value))).toEqual([]);
});

// Ties `passwordRules` to `isPassword`: a password built from the rules must pass the check at
// both limits of length.
it('the shortest and the longest password that a phone may suggest are accepted', () => {
  // The key `required` occurs three times and only its last value stays, which doesn't matter
  // because only the two lengths are read.
  const rules = Object.fromEntries(passwordRules.split(';').map(rule => rule.trim().split(': ')));
  const signs = passwordRules.match(/\[(.+)\]/)![1];
  // With the signs `_.@`, the length 8 gives "aA1_.@aA" and 16 gives "aA1_.@aA1_.@aA1_".
  const suggest = (length: string) => `aA1${signs}`.repeat(16).slice(0, Number(length));
  const passwords = [suggest(rules['minlength']), suggest(rules['maxlength'])];
  expect(passwords.map(TextChecks.isPassword)).toEqual([true, true]);
});

const errorsOf = (validator: ValidatorFn, value: unknown) => validator(new FormControl(value));

it.each(['', '  ', '\u3000', null, []])('`required` refuses %j', value => {
  expect(errorsOf(required, value)).toEqual({ required: true });
});

// 0 and `false` are values, not empty fields.
it.each([' a ', 0, false])('`required` accepts %j', value => {
  expect(errorsOf(required, value)).toBeNull();
});

it('each validator set has its own kind of error and accepts empty fields', () => {
  expect(errorsOf(AppValidators.cn, 'a')).toEqual({ cn: true });
  // 0.25 has two decimals where one is allowed.
  expect(errorsOf(AppValidators.positiveNumberSpecifyDecimalDigits(1), '0.25')).toEqual({
    positiveNumberSpecifyDecimalDigits: { requiredDigits: 1 },
  });
  expect(errorsOf(FormValidators.nameAll, '王ming明')).toEqual({
    nameAll: { errorTip: '必须已中文开头，拼音之后不可再输入汉字', value: '王ming明' },
  });
  // The number is refused only because it isn't a text.
  expect(errorsOf(FormValidators.mobile, 13800138000)).toHaveProperty('mobile');
  expect(errorsOf(DocValidators.idCard, '123')).toEqual({ pattern: '身份证格式错误' });
  expect(errorsOf(DocValidators.docNo, '12 345')).toEqual({ pattern: '只支持5-15位数字、字母' });
  for (const validator of [
    AppValidators.idcard,
    FormValidators.idcard,
    DocValidators.idCard,
    DocValidators.docNo,
  ]) {
    // An optional field must stay valid while it is empty, whether it holds '' or null.
    expect(errorsOf(validator, '')).toBeNull();
    expect(errorsOf(validator, null)).toBeNull();
  }
});

it.each([
  ['0', true],
  ['0.5', true],
  ['123456789.12', true],
  ['1234567890', false],
  ['01', false],
  ['1.234', false],
])('accepts %s as a number of up to 9 digits and 2 decimals: %s', (value, passes) => {
  const error = errorsOf(FormValidators.positiveRealNumber(), value);
  // An accepted value has no error object, so the optional chain gives undefined.
  expect(error?.['positiveRealNumber'].errorTip).toBe(
    passes ? undefined : '请输入一个最多9位整数2位小数的数字',
  );
});

it('compares dates by the minute or by the day', () => {
  const other = new FormControl('2024-03-05 08:30:50');
  const { dateTimeLaterThan, dateNotLaterThan, dateNotEarlierThanToday } = AppValidators;
  // Both times lie in the minute 08:30, so nine seconds more don't count as later.
  expect(errorsOf(dateTimeLaterThan(other), '2024-03-05 08:30:59')).toEqual({ dateTimeLaterThan: true });
  expect(errorsOf(dateTimeLaterThan(other), '2024-03-05 08:31')).toBeNull();
  // 23:00 is later than 08:30 but on the same day, which is all that this validator compares.
  expect(errorsOf(dateNotLaterThan(other), '2024-03-05 23:00')).toBeNull();
  expect(errorsOf(dateNotLaterThan(other), '2024-03-06')).toEqual({ dateNotLaterThan: true });
  // There is nothing to compare with while the other field is empty.
  expect(errorsOf(dateNotLaterThan(new FormControl('')), '2024-03-06')).toBeNull();
  expect(errorsOf(dateNotEarlierThanToday, dayFromToday(0))).toBeNull();
  expect(errorsOf(dateNotEarlierThanToday, dayFromToday(-1))).toHaveProperty('dateNotEarlierThanToday');
});

describe('a form with a list of passengers', () => {
  const passenger = (name: string) => new FormGroup({ name: new FormControl(name, Validators.required) });
  // The title is valid in each form, so only an empty passenger name makes the form invalid.
  const createForm = (...names: string[]) =>
    new FormGroup({ title: new FormControl('t'), passengers: new FormArray(names.map(passenger)) });

  // Both helpers share the same walk through the form and must mark the same fields.
  it.each([
    ['validate', (form: FormGroup) => FormValidationUtils.validate(form)],
    ['markFormAsTouched', (form: FormGroup) => FormUtils.markFormAsTouched(form)],
  ])('%s marks only the invalid fields as touched', (_name, show) => {
    const log = vi.spyOn(console, 'log').mockReturnValue();
    const form = createForm('王明', '');
    show(form);
    // The paths lead through the list by index, so this relies on `getControl` as well.
    const touched = ['title', 'passengers.0.name', 'passengers.1.name'].map(
      path => FormUtils.getControl(form, path)!.touched,
    );
    expect(touched).toEqual([false, false, true]);
    // `controlHasError` needs a touched field, so this holds only after `show` has run.
    expect(FormUtils.controlHasError(form, 'required', 'passengers.1.name')).toBe(true);
    expect(log).toHaveBeenCalled();
    log.mockRestore();
  });

  // Here the list members are fields themselves, with no group between them and the list.
  it('marks the invalid fields in a list of plain fields, too', () => {
    const log = vi.spyOn(console, 'log').mockReturnValue();
    const form = new FormGroup({ mobiles: new FormArray([new FormControl('', Validators.required)]) });
    FormUtils.markFormAsTouched(form);
    expect(form.controls.mobiles.at(0).touched).toBe(true);
    log.mockRestore();
  });

  it('returns whether all fields are valid', () => {
    // The invalid form logs three names on the way up: name, 0 and passengers. The valid one logs
    // nothing.
    vi.spyOn(console, 'log').mockReturnValueOnce().mockReturnValueOnce().mockReturnValueOnce();
    expect(FormValidationUtils.validate(createForm('王明'))).toBe(true);
    expect(FormValidationUtils.validate(createForm(''))).toBe(false);
    // A path that leads to no control counts as valid.
    expect(FormUtils.isControlValid(createForm(''), 'nowhere')).toBe(true);
    expect(FormUtils.getControlValue(createForm('王明'), 'passengers.0.name')).toBe('王明');
  });
});
