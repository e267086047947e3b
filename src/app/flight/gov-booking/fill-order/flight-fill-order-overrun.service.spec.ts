import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { FlightTravellerPolicyCheck } from '@app/policy/records';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { OrganisationPassenger } from '../../shared/booking-records';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';

const person = (id: string): OrganisationPassenger => ({ id, passengerName: id, wasEmployee: true });
const late = [
  {
    overrun: true,
    passenger: { travellerName: '安' },
    routeOverruns: [{ overrun: true, segmentOverruns: [{ preDaysInfo: { preDaysOverrun: true } }] }],
  },
] as unknown as FlightTravellerPolicyCheck[];

function setup(wasGreenChannel = false) {
  const changed$ = new Subject<void>();
  const selectedPassengers = signal<OrganisationPassenger[]>([]);
  const overrunAsyncValidator = vi.fn((): unknown => of(late));
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      FlightFillOrderOverrunService,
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
  const overrun = TestBed.inject(FlightFillOrderOverrunService);
  const choose = (...people: OrganisationPassenger[]) => {
    selectedPassengers.set(people);
    changed$.next();
  };
  const answers: boolean[] = [];
  const wait = () => overrun.waitForCheck().subscribe(answer => answers.push(answer));
  return { overrun, choose, wait, answers, overrunAsyncValidator };
}

it('checks each set of passengers once, however often their cards change', () => {
  const { overrun, choose, wait, answers, overrunAsyncValidator } = setup();
  choose(person('安'));
  choose({ ...person('安'), verifyStatus: 'Failure' });
  wait();
  expect(overrunAsyncValidator).toHaveBeenCalledTimes(1);
  expect(answers).toEqual([true]);
  expect(overrun.isOverrunValid()).toBe(false);
  choose();
  expect(overrun.wasOverrun()).toBe(false);
});

it('uses the result for the latest passengers, not the latest response', async () => {
  const { overrun, choose, wait, answers, overrunAsyncValidator } = setup();
  const first = new Subject();
  overrunAsyncValidator.mockReturnValueOnce(first).mockReturnValueOnce(of([]));
  choose(person('安'));
  wait();
  choose(person('宝'));
  first.next(late);
  expect(overrun.wasOverrun()).toBe(false);
  await vi.waitFor(() => expect(answers).toEqual([false]));
});

it('a failed policy check runs again at each tap, and its error is kept until it succeeds or the passengers are removed', () => {
  const { overrun, choose, wait, answers, overrunAsyncValidator } = setup();
  const failure = throwError(() => new AppError(ErrorType.business, 5, '系统繁忙'));
  overrunAsyncValidator.mockReturnValueOnce(failure).mockReturnValueOnce(failure);
  choose(person('安'));
  wait();
  expect([answers, overrun.error]).toEqual([[true], expect.any(AppError)]);
  expect(overrun.isOverrunValid()).toBe(true);
  wait();
  expect([answers, overrun.error]).toEqual([[true, true], undefined]);
  expect(overrun.isOverrunValid()).toBe(false);
  overrunAsyncValidator.mockReturnValueOnce(failure);
  choose(person('宝'));
  choose();
  expect(overrun.error).toBeUndefined();
});

it('fills in the reasons for green-channel users', () => {
  const { overrun, choose } = setup(true);
  choose(person('安'));
  expect(overrun.isOverrunValid()).toBe(true);
  expect(overrun.overrunReason().preDaysReasonText).toBe('绿色通道');
});
