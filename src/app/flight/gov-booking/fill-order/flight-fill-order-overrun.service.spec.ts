/*
 * Tests how the policy check follows the chosen passengers, with fakes for the passengers, the
 * booking form, the policy request and the toasts. `choose` changes the passengers and announces
 * it, which makes the service send its request; `wait` subscribes to the result as the booking
 * form does before an order. The fake request usually answers at once, so most expectations need
 * no waiting.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { FlightTravellerPolicyCheck } from '@app/policy/records';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { OrganisationPassenger } from '../../shared/booking-records';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';

const person = (id: string): OrganisationPassenger => ({ id, passengerName: id, wasEmployee: true });
/**
 * One traveller whose only violation is booking too few days ahead. The cast is needed because
 * just the fields that matter here are filled in. This is the default answer of the fake policy
 * request.
 */
const late = [
  {
    overrun: true,
    passenger: { travellerName: '安' },
    routeOverruns: [{ overrun: true, segmentOverruns: [{ preDaysInfo: { preDaysOverrun: true } }] }],
  },
] as unknown as FlightTravellerPolicyCheck[];

/**
 * The policy requires a reason for late booking only, so with `late` the result depends on that
 * single reason: it is missing for ordinary users and filled in for the green channel.
 */
function setup(wasGreenChannel = false) {
  const changed$ = new Subject<void>();
  const selectedPassengers = signal<OrganisationPassenger[]>([]);
  // The return type `unknown` lets a test replace the answer with a pending subject, an empty
  // result or an error. Inferred from `of(late)`, the type would be too narrow for that.
  const overrunAsyncValidator = vi.fn((): unknown => of(late));
  const toasts: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      FlightFillOrderOverrunService,
      { provide: ToastService, useValue: { showToast: (message: string) => toasts.push(message) } },
      { provide: CorpFlightPolicyService, useValue: { overrunAsyncValidator } },
      { provide: GpFlightFillOrderPassengerService, useValue: { changed$, selectedPassengers } },
      {
        provide: FlightFillOrderService,
        useValue: {
          isOnBusiness: signal(true),
          flightRoutes: signal([]),
          configStatus: signal({ wasGreenChannel }),
          policyConfig: signal({ flightOverrunPreDaysReason: { enabled: true, optionItems: ['临时任务'] } }),
        },
      },
    ],
  });
  // Creating the service subscribes it to `changed$`. A `Subject` doesn't repeat past values, so
  // this must happen before the first `choose`.
  const overrun = TestBed.inject(FlightFillOrderOverrunService);
  const choose = (...people: OrganisationPassenger[]) => {
    // The signal is set before the event because the service reads the passengers while `next` is
    // still running.
    selectedPassengers.set(people);
    changed$.next();
  };
  // An array records how often an answer came as well as its value, so `[true]` also proves that
  // there was just one.
  const answers: boolean[] = [];
  const wait = () => overrun.waitForCheck().subscribe(answer => answers.push(answer));
  return { overrun, choose, wait, answers, toasts, overrunAsyncValidator };
}

it('checks each set of passengers once, however often their cards change', () => {
  const { overrun, choose, wait, answers, overrunAsyncValidator } = setup();
  choose(person('安'));
  // A new object for the same person with another `verifyStatus`. The request text stays the same,
  // so the service keeps its finished check.
  choose({ ...person('安'), verifyStatus: 'Failure' });
  // The check has already ended, so the stored `AsyncSubject` answers at once and no loading cover
  // is opened.
  wait();
  expect(overrunAsyncValidator).toHaveBeenCalledTimes(1);
  expect(answers).toEqual([true]);
  expect(overrun.isOverrunValid()).toBe(false);
  // Without passengers there is nothing to ask, so the earlier violations are cleared.
  choose();
  expect(overrun.wasOverrun()).toBe(false);
});

it('uses the result for the latest passengers, not the latest response', async () => {
  const { overrun, choose, wait, answers, overrunAsyncValidator } = setup();
  const first = new Subject();
  // The first request stays open until the test answers it, and the second finds no violations.
  overrunAsyncValidator.mockReturnValueOnce(first).mockReturnValueOnce(of([]));
  choose(person('安'));
  wait();
  // The new passenger changes the request text. The running check is cancelled and completes
  // without a value, which the waiting caller receives as false.
  choose(person('宝'));
  // The service has unsubscribed from this request, so the late answer must not bring violations
  // back.
  first.next(late);
  expect(overrun.wasOverrun()).toBe(false);
  // The answer passes through the loading cover, so the test polls for it.
  await vi.waitFor(() => expect(answers).toEqual([false]));
});

it.each([
  ['refused', new AppError(ErrorType.business, 5, '航班查询结果已失效，请重新查询')],
  ['lost', new AppError(ErrorType.http, 901, '网络异常，请稍后重试')],
])('a policy check that was %s shows a toast, and the next tap repeats it and continues', (_name, error) => {
  const { overrun, choose, wait, answers, toasts, overrunAsyncValidator } = setup();
  // `throwError` fails anew for each subscriber, so one observable serves both requests.
  const failure = throwError(() => error);
  overrunAsyncValidator.mockReturnValueOnce(failure).mockReturnValueOnce(failure);
  choose(person('安'));
  // The failure during `choose` made the service forget its check, so this call sends a second
  // request. It fails too, which explains two toasts but only one answer.
  wait();
  expect(answers).toEqual([true]);
  expect(toasts).toEqual([error.message, error.message]);
  // A failed check leaves no violations behind, so no reason is missing.
  expect(overrun.isOverrunValid()).toBe(true);
  // Both prepared failures are used up, so the third request gets the default answer `late` and a
  // reason is required after all.
  wait();
  expect(overrun.isOverrunValid()).toBe(false);
});

it('an expired login during the policy check stops the order', () => {
  const { choose, wait, answers, toasts, overrunAsyncValidator } = setup();
  // Unlike `mockReturnValueOnce`, this holds for the request of `choose` and for its repetition by
  // `wait`.
  overrunAsyncValidator.mockReturnValue(throwError(() => new AppError(ErrorType.auth, 1120, '登录失效')));
  choose(person('安'));
  wait();
  expect([answers, toasts]).toEqual([[false], []]);
});

it('fills in the reasons for green-channel users', () => {
  const { overrun, choose } = setup(true);
  // No `wait` is needed: `choose` alone sends the request, and the fake answers before it returns.
  choose(person('安'));
  expect(overrun.isOverrunValid()).toBe(true);
  expect(overrun.overrunReason().preDaysReasonText).toBe('绿色通道');
});
