/*
 * Tests the pipes by calling transform directly, without rendering a template. Pipes that inject
 * nothing are created with new. The others are created in the injection context of TestBed, where
 * plain objects replace the dictionary, insurance and airport services and answer at once. The
 * last test is about BunkPriceUtils.validateBunkPrice and feeds it searches that fail.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/constants';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { FlightAirportResourceService } from '@app/shared/resources/flight-airport-resource.service';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import { BunkPriceUtils } from '../flight/bunk-price-utils';
import { DictValuePipe } from './dict-value.pipe';
import { ErrorTipPipe } from './error-tip.pipe';
import { HasErrorPipe } from './has-error.pipe';
import { InsuranceTypeNamePipe } from './insurance-type-name.pipe';
import { IsValidPipe } from './is-valid.pipe';
import { PhrasesPipe } from './phrases.pipe';
import { StopsInfoPipe } from './stops-info.pipe';

it('a sentence can break after punctuation, but not between two punctuation marks', () => {
  // Splitting at the space without a width makes each possible break visible. "）：" is one run of
  // marks, so it gets one break after it and none inside.
  const parts = new PhrasesPipe().transform('起飞前7天（含）：免费；其他时间，20%').split('\u200b');
  expect(parts).toEqual(['起飞前7天（含）：', '免费；', '其他时间，', '20%']);
});

describe('the message for a field', () => {
  const tip = new ErrorTipPipe();
  // The first row has two errors, and required wins over minlength. A message from the caller
  // replaces the standard one. For mobile the standard text wins over the error's own errorTip,
  // and an unknown key gives null.
  it.each([
    [{ required: true, minlength: { requiredLength: 5 } }, undefined, '必填项'],
    [{ minlength: { requiredLength: 5 } }, undefined, '最少输入5个字'],
    [{ min: { min: 1, actual: 0 } }, undefined, '不能小于 1'],
    [{ required: true }, { required: '请输入姓名' }, '请输入姓名'],
    [{ idcard: '请输入正确的证件号' }, undefined, '请输入正确的证件号'],
    [{ mobile: { errorTip: '别的', value: '1' } }, undefined, '请输入正确的手机号码'],
    [{ unheardOf: true }, undefined, null],
    [null, undefined, null],
  ])('for %j', (errors, messages, expected) => expect(tip.transform(errors, messages)).toBe(expected));

  it('shows no text until the field was touched', () => {
    const field = new FormControl('', Validators.required);
    // The required error exists from the start, so the null comes only from the untouched state.
    expect(tip.transform(field.errors, field)).toBeNull();
    field.markAsTouched();
    expect(tip.transform(field.errors, field, { required: '请输入' })).toBe('请输入');
  });
});

it('checks fields by their paths', () => {
  // nameCn is empty but required, so it is invalid from the start, while note is valid.
  const form = new FormGroup({ nameCn: new FormControl('', Validators.required), note: new FormControl('') });
  const isValid = new IsValidPipe();
  expect(isValid.transform(form)).toBe(true);
  // A path without a control counts as valid.
  expect(isValid.transform(form, 'missing')).toBe(true);
  expect(isValid.transform(form, ['note', 'nameCn'])).toBe(false);
  const hasError = new HasErrorPipe();
  // The error is already there, but it doesn't count until the field was touched.
  expect(hasError.transform(form, 'required', 'nameCn')).toBe(false);
  form.controls.nameCn.markAsTouched();
  expect(hasError.transform(form, 'required', 'nameCn')).toBe(true);
});

describe('names from the reference data', () => {
  // The keys are the dictionary type and the code, joined by a slash.
  const names: Record<string, string> = { 'Gender/Male': '男', 'InsuranceType/Delay': '延误险' };
  const product = vi.fn();
  // inject() throws outside an injection context, so a bare new would fail for these pipes.
  const create = <T>(pipe: new () => T) => TestBed.runInInjectionContext(() => new pipe());

  beforeEach(() => {
    const getDictValueAsync = (type: string, code: string) => {
      const nameCn = names[`${type}/${code}`];
      // An unknown code emits undefined, as if the dictionary had no item.
      return of(nameCn && { code, nameCn });
    };
    // The second 武汉 and the airport without a city must both disappear from the text. The fake
    // ignores the codes it is asked for.
    const airports = [{ cityName: '武汉' }, { cityName: '武汉' }, {}, { cityName: '西安' }];
    TestBed.configureTestingModule({
      providers: [
        { provide: DictionaryService, useValue: { getDictValueAsync } },
        { provide: InsuranceHttpService, useValue: { getByCode: product } },
        { provide: FlightAirportResourceService, useValue: { getCityListByCodes: () => of(airports) } },
      ],
    });
  });

  it.each([
    ['Male', 'Gender', '男'],
    ['Else', 'Gender', ''],
    [null, 'Gender', ''],
  ])('of %s in %s', async (code, type, name) => {
    expect(await firstValueFrom(create(DictValuePipe).transform(code, type))).toBe(name);
  });

  // "Else" is a type without a name, and null is a missing product. Both fall back to the code P1.
  it.each([
    [{ type: 'Delay' }, '延误险'],
    [{ type: 'Else' }, 'P1'],
    [null, 'P1'],
  ])('of an insurance product %j', async (answer, name) => {
    product.mockReturnValue(of(answer));
    expect(await firstValueFrom(create(InsuranceTypeNamePipe).transform('P1'))).toBe(name);
  });

  it('of the cities in which a flight stops', async () => {
    const pipe = create(StopsInfoPipe);
    expect(await firstValueFrom(pipe.transform([{ airportCode: 'WUH' }]))).toBe('经停 武汉,西安');
    expect(await firstValueFrom(pipe.transform([]))).toBe('直飞');
  });
});

// Each row holds the error, then the expected priceChanged and isRefused. Code 2 means a changed
// price only in a business error: the HTTP error with the same code gives false for both.
it.each([
  [new AppError(ErrorType.business, 2, '价格已变'), true, true],
  [new AppError(ErrorType.business, 80, '已售完'), false, true],
  [new AppError(ErrorType.http, 2, '网络错误'), false, false],
])('recognises a changed price among other errors: %s', (error, priceChanged, isRefused) => {
  // This has to come before the call, or the timeout would be a real one and throw outside the
  // test.
  vi.useFakeTimers(); // RxJS rethrows the error in a timeout, which `runAllTimers` runs
  const calls: unknown[] = [];
  BunkPriceUtils.validateBunkPrice(
    { flightsId: '1', flightId: '2', bunkId: '3', ignoreOverrunCheckForRecommendPrice: false },
    { searchBunkDetail: () => throwError(() => error) },
    { warn: () => undefined },
    () => calls.push('success'),
    (...args) => calls.push(args),
    () => calls.push('final'),
  );
  // throwError fails synchronously, so the calls are complete here: the error callback once, then
  // the final one, and no success.
  expect(calls).toEqual([[error.message, priceChanged, isRefused], 'final']);
  // The caller's callback doesn't swallow the error; it still surfaces afterwards.
  expect(() => vi.runAllTimers()).toThrow(error);
  vi.useRealTimers();
});
