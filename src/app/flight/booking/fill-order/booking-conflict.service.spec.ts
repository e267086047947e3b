/*
 * Checks when `BookingConflictService` lets an order pass, when it opens a warning and which toast
 * the user sees. The first test hands failing streams straight to `checkBookings`; the others go
 * through `checkConflicts`, which asks the faked HTTP service. Overlays are fakes that record what
 * was opened, so the tests can inspect a window, close it or prove that none appeared.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { FlightRepeatBookingHttpService } from '../flight-repeat-booking-http.service';
import { BookingConflictService, type OrderSubmission } from './booking-conflict.service';

/**
 * `getRepeatFlightBooking` may stay undefined for tests of `checkBookings`, because
 * `checkConflicts` is the method that calls it.
 */
function setup(getRepeatFlightBooking?: () => Observable<unknown>) {
  const showToast = vi.fn();
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({
    providers: [
      BookingConflictService,
      provideOverlays(overlays),
      { provide: ToastService, useValue: { showToast } },
      { provide: FlightRepeatBookingHttpService, useValue: { getRepeatFlightBooking } },
    ],
  });
  return { conflicts: TestBed.inject(BookingConflictService), overlays, showToast };
}

/**
 * Stands in for a `confirm` callback that trips over an incomplete response. Its text is meant for
 * developers, so the toast must show the general message instead.
 */
const broken = () => {
  throw new TypeError("Cannot read properties of undefined (reading 'replace')");
};

it.each([
  [
    'a business error in the conflict check',
    throwError(() => new AppError(ErrorType.business, 3, '乘机人证件有误')),
    '乘机人证件有误',
  ],
  ['an unreadable response to the conflict check', of({}), '乘机人行程检查失败，尚未下单，请重试'],
  // The HTTP interceptors have already shown this error, so no toast is expected.
  [
    'a lost connection in the conflict check',
    throwError(() => new AppError(ErrorType.http, ErrorCode.timeout, '超时')),
    undefined,
  ],
])('%s stops the order, and the user sees one message', async (_name, bookings$, expectedToast) => {
  const { conflicts, showToast } = setup();
  // `isFree` returns false here, so a response that arrives leads to `confirm` and its
  // `TypeError`. The other two cases fail earlier, in `bookings$`. Each time the service emits
  // false instead of an error, so `firstValueFrom` resolves.
  expect(
    await firstValueFrom(
      conflicts.checkBookings<object>(
        bookings$,
        () => false,
        async () => broken(),
      ),
    ),
  ).toBe(false);
  expect(showToast.mock.calls).toEqual(expectedToast ? [[expectedToast]] : []);
});

const blocked = { blockBookingMessages: ['同一时间已有机票'] };
// Without `canBook`, the block messages decide: `{}` and null have none and pass, while `blocked`
// has one and is refused. With `canBook: true`, `hasRepeat` alone is enough to open the warning.
it.each([
  ['a response without conflicts opens no warning', { canBook: true, hasRepeat: false }, undefined],
  ['an empty response opens no warning', {}, undefined],
  [
    'a refusal without a message opens a warning with a general text',
    { canBook: false, hasRepeat: false, blockBookingMessages: [] },
    { tips: ['该行程无法预订'], canBook: false },
  ],
  ['a response of null opens no warning', null, undefined],
  [
    'a conflict that forbids the booking opens a warning',
    { canBook: false, ...blocked },
    { tips: blocked.blockBookingMessages, canBook: false },
  ],
  [
    'a conflict without the field `canBook` forbids the booking',
    blocked,
    { tips: blocked.blockBookingMessages, canBook: false },
  ],
  [
    'a conflict that allows the booking opens a warning',
    { canBook: true, hasRepeat: true, warningMessages: ['a'] },
    { tips: ['a'], canBook: true },
  ],
])('the check for other bookings at the same time: %s', async (_name, answer, shown) => {
  const { conflicts, overlays } = setup(() => of(answer));
  // Empty lists are enough, because `repeatQueryOf` just maps over the flights and passengers.
  const submission = { request: { passengers: [] }, flightRoutes: [] } as unknown as OrderSubmission;
  // Not awaited yet: when a warning opens, the promise settles only after the window is closed
  // below.
  const free = firstValueFrom(conflicts.checkConflicts(submission));
  if (shown) {
    await vi.waitFor(() => expect(overlays.top('modal')).toBeDefined());
    const window = overlays.top('modal')!;
    expect(window.options['componentProps']).toMatchObject({ options: shown });
    // Closed without the result `ToPlaceOrder`, so the check emits false even where the booking
    // would be allowed.
    await window.dismiss();
  }
  expect(await free).toBe(!shown);
});

it('opens no warning if the user opens another page while the loading overlay closes', async () => {
  const answer = new Subject<object>();
  const { conflicts, overlays } = setup(() => answer);
  const submission = { request: { passengers: [] }, flightRoutes: [] } as unknown as OrderSubmission;
  const check = conflicts.checkConflicts(submission).subscribe();
  // The loading overlay opens before the service subscribes to the answer. A `Subject` keeps no
  // values, so an answer sent earlier would be lost.
  await vi.waitFor(() => expect(answer.observed).toBe(true));
  // `OrderSubmitLock` ends the check when the user leaves.
  void overlays
    .top('loading')!
    .onDidDismiss()
    .then(() => check.unsubscribe());
  answer.next(blocked);
  // Lets the pending promises finish first; otherwise a warning that opens late would go
  // unnoticed.
  await new Promise(done => setTimeout(done));
  expect(overlays.created.map(({ kind }) => kind)).toEqual(['loading']);
});
