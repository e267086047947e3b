/*
 * Checks that askBookings answers false and shows at most one toast, whether its question fails or
 * the answer cannot be processed. Each row supplies the question as an observable, together with
 * the toast text that it must lead to.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { FlightRepeatBookingHttpService } from '../flight-repeat-booking-http.service';
import { OtherBookingsService } from './other-bookings.service';

/**
 * Plays the part of code that trips over an empty answer. The row with of({}) expects the general
 * Chinese message, so this English text must not reach the user.
 */
const broken = () => {
  throw new TypeError("Cannot read properties of undefined (reading 'replace')");
};

it.each([
  ['a refusal', throwError(() => new AppError(ErrorType.business, 3, '乘机人证件有误')), '乘机人证件有误'],
  ['an answer that cannot be read', of({}), '订单检查失败，请稍后重试'],
  // The HTTP chain has shown it.
  [
    'a broken connection',
    throwError(() => new AppError(ErrorType.http, ErrorCode.timeout, '超时')),
    undefined,
  ],
])('%s stops the order, and the user hears of it once', async (_name, question$, told) => {
  const showToast = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      OtherBookingsService,
      provideOverlays(new FakeOverlays()),
      { provide: ToastService, useValue: { showToast } },
      { provide: FlightRepeatBookingHttpService, useValue: {} },
    ],
  });
  const bookings = TestBed.inject(OtherBookingsService);
  expect(
    await firstValueFrom(
      bookings.askBookings<object>(
        question$,
        () => false,
        async () => broken(),
      ),
    ),
  ).toBe(false);
  // Comparing the whole list of calls also catches a second toast. A row without a text demands
  // that there is none.
  expect(showToast.mock.calls).toEqual(told ? [[told]] : []);
});
