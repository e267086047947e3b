/*
 * Runs the fare check of `validate` against a stubbed gateway and compares the result. The first
 * table feeds one list of poll answers per case through fake time, up to the time limit. The
 * second makes either the start request or the query fail, which separates `refused` from
 * `unknown`.
 */
import { TestBed } from '@angular/core/testing';
import { defer, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { FlightOrderPaymentHttpService } from '../../orders/flight-order-payment-http.service';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FlightPrepayValidationService, type PriceCheckResult } from './flight-prepay-validation.service';

afterEach(() => void vi.useRealTimers());

// The status may be a number, text or absent. '1' counts as 1 and polls on, an absent status
// counts as 0, and 'FAILED' becomes NaN, which matches no known status and so ends as `gone`.
// Forty unfinished answers, at 2 s or more each, outlast the limit of 60 s.
it.each<[({ status?: number | string; prepayValidateResult?: string } | null)[], PriceCheckResult]>([
  [[{ status: 1 }, { status: 1 }, { status: 0 }], { is: 'confirmed' }],
  [[{ status: 1 }, {}], { is: 'confirmed' }],
  // A response without any data is no result yet, so the fare isn't confirmed.
  [Array(40).fill(null), { is: 'unknown', message: '超时请重试' }],
  [[{ status: 1 }, { status: 5, prepayValidateResult: '推迟' }], { is: 'changed', message: '推迟' }],
  [[{ status: 2 }], { is: 'gone', message: '' }],
  [[{ status: '1' }, { status: '0' }], { is: 'confirmed' }],
  [[{ status: 'FAILED' }], { is: 'gone', message: '' }],
  [[{ status: '5', prepayValidateResult: '推迟' }], { is: 'changed', message: '推迟' }],
  [Array(40).fill({ status: 1 }), { is: 'unknown', message: '超时请重试' }],
])('polls until the price check has a result: %j', async (answers, expected) => {
  vi.useFakeTimers();
  const overlays = new FakeOverlays();
  const left = [...answers];
  const http = {
    prepayValidate: () => of(null),
    // `defer` takes the next answer at each subscription, so every new poll moves one step along
    // the list.
    queryPrepayValidateResult: () => defer(() => of(left.shift()!)),
  };
  TestBed.configureTestingModule({
    providers: [
      FlightPrepayValidationService,
      provideOverlays(overlays),
      { provide: FlightOrderPaymentHttpService, useValue: http },
    ],
  });
  const result = TestBed.inject(FlightPrepayValidationService).validate({ id: '261' } as FlightOrderDetail);
  // Goes past the limit of 60 s. The async variant also lets promises settle between timers, which
  // the opening of the progress window needs before polling can start.
  await vi.advanceTimersByTimeAsync(61_000);
  expect(await result).toEqual(expected);
  expect(overlays.top('modal')).toBeUndefined();
});

const refusal = new AppError(ErrorType.business, 1, '订单已取消');
const expiry = new AppError(ErrorType.auth, 401, '登录失效');

// An expired login gives an empty message, while other errors keep their own.
it.each([
  ['refused', 'prepayValidate', refusal, '订单已取消'],
  ['unknown', 'queryPrepayValidateResult', refusal, '订单已取消'],
  ['refused', 'prepayValidate', expiry, ''],
  ['unknown', 'queryPrepayValidateResult', expiry, ''],
])('the result is %s when %s fails with %o', async (is, failing, error, message) => {
  const http = {
    prepayValidate: () => of(null),
    queryPrepayValidateResult: () => of({ status: 0 }),
    // Comes last, so that it replaces one of the two working stubs above.
    [failing]: () => throwError(() => error),
  };
  TestBed.configureTestingModule({
    providers: [
      FlightPrepayValidationService,
      provideOverlays(new FakeOverlays()),
      { provide: FlightOrderPaymentHttpService, useValue: http },
    ],
  });
  const service = TestBed.inject(FlightPrepayValidationService);
  expect(await service.validate({ id: '261' } as FlightOrderDetail)).toEqual({ is, message });
});
