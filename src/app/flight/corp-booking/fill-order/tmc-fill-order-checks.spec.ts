/*
 * Tests how the checks before a corporate order end when one is refused or the user leaves.
 * `setup` puts stubs around the real `TmcFillOrderChecks` and joins its steps with `confirmAll`
 * into `checks$`. The tests subscribe to that, then look at the emitted boolean, the fake overlays
 * and the `push` spy.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, lastValueFrom, of, throwError } from 'rxjs';
import { confirmAll } from '@app/booking/confirm-all';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import {
  BookingConflictService,
  type OrderSubmission,
} from '../../booking/fill-order/booking-conflict.service';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';
import { FlightOverrunCheckService } from './flight-overrun-check.service';
import { TmcFillOrderChecks } from './tmc-fill-order-checks';

/**
 * Error of the business type, so `showError` puts its text into an alert instead of only logging
 * it.
 */
const refused$ = throwError(() => new AppError(ErrorType.business, 3, '查询结果已失效，请重新查询'));

/**
 * `covered$` answers the whitelist check and `policy$` the policy check. `isOnBusiness` has to
 * return true here: otherwise `checkPolicy` emits true without asking `policy$`.
 */
function setup(covered$: Observable<boolean>, policy$: Observable<object>) {
  const overlays = new FakeOverlays();
  const push = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      TmcFillOrderChecks,
      {
        provide: FlightFillOrderService,
        useValue: { isOnBusiness: () => true, flightRoutes: () => [], policyConfig: () => undefined },
      },
      {
        provide: FlightFillOrderPassengerService,
        useValue: { selectedPassengers: () => [], checkTravellersInWhiteList: () => covered$ },
      },
      { provide: FlightOverrunCheckService, useValue: { checkOverrun: () => policy$ } },
      { provide: BookingConflictService, useValue: {} },
      { provide: RouterService, useValue: { push } },
    ],
  });
  // The cast is enough because the steps read only `flightRoutes` and `request.routes` of the
  // submission.
  const submission = { flightRoutes: [], request: { routes: [] } } as unknown as OrderSubmission;
  return {
    checks$: confirmAll(...TestBed.inject(TmcFillOrderChecks).preOrderChecks(submission)),
    overlays,
    push,
  };
}

// In each row the other check would pass, so the false can come only from the refused one.
it.each<[string, Observable<boolean>, Observable<object>]>([
  ['whitelist', refused$, of({ wasOverrun: false })],
  ['policy', of(true), refused$],
])('a refused %s check stops the order, and its message has one button', async (_name, covered$, policy$) => {
  // `lastValueFrom` would reject if the refusal came through as an error, so this also proves that
  // `catchError` turns it into false. `showError` doesn't wait for its alert, hence the `waitFor`.
  const { checks$, overlays } = setup(covered$, policy$);
  expect(await lastValueFrom(checks$)).toBe(false);
  await vi.waitFor(() => expect(overlays.top('alert')?.buttons).toEqual(['确定']));
  expect(overlays.top('alert')?.options['message']).toBe('查询结果已失效，请重新查询');
});

it("the page for the reasons doesn't open if the user opens another page while the loading overlay closes", async () => {
  // A subject lets the test hold back the policy answer until the loading overlay is open and the
  // dismissal is being watched.
  const policy = new Subject<object>();
  const { checks$, overlays, push } = setup(of(true), policy);
  const check = checks$.subscribe();
  await vi.waitFor(() => expect(policy.observed).toBe(true));
  const overlay = overlays.top('loading')!;
  // `OrderSubmitLock` ends the check when the user leaves.
  const left = overlay.onDidDismiss().then(() => check.unsubscribe());
  // Makes `checkPolicy` dismiss the overlay, which ends the subscription before its second
  // `switchMap` can start. With dismissal and `push` in one async function, unsubscribing wouldn't
  // stop the `push`.
  policy.next({ wasOverrun: true });
  await left;
  // Lets pending promise callbacks run first, so that a late `push` would be noticed.
  await new Promise(done => setTimeout(done));
  expect(push).not.toHaveBeenCalled();
});
