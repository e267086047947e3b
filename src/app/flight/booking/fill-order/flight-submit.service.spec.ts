/*
 * Tests what `FlightSubmitService` does when something changes while it waits, either for the
 * total price or for the policy check. `setup` builds the real service among fake neighbours and
 * returns the signals and the list with which a test changes the form midway. `attempt` is a mock,
 * so no order is placed: the first test subscribes to the questions passed to it, and the second
 * counts its calls.
 */
import { Injectable, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NEVER, Subject, firstValueFrom, of } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { FlightBookingRequest } from '../../shared/booking-records';
import { FillOrderVariant } from './fill-order-variant';
import { FillOrderPassengers } from './fill-order-passengers';
import { FillOrderChecks } from './fill-order-checks';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { InsuranceChoice } from '@app/booking/insurance-choice';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { type FilledForm, FlightSubmitService } from './flight-submit.service';
import { FlightPlaceOrderService } from './flight-place-order.service';

/**
 * Replaces just the two checks that would ask about the order itself. `prepare`, `missing` and
 * `reasons` stay inherited from the real class.
 */
@Injectable()
class Checks extends FillOrderChecks {
  preOrderChecks = () => [];
  checkBookings = () => of(true);
}

/**
 * Has a postal city but no invoice, so the form is complete as long as the service fee is 0.
 */
const form = {
  contact: {},
  isContactValid: true,
  isRuleAccepted: true,
  delivery: { city: '南京' },
} as unknown as FilledForm;

function setup() {
  const overlays = new FakeOverlays();
  // One signal drives both `totalFee` and `isLoading`: undefined means still loading, and a number
  // ends the loading and makes the total known in one step.
  const total = signal<number | undefined>(undefined);
  const serviceFee = signal(0);
  const chosen: object[] = [];
  const attempt = vi.fn<FlightPlaceOrderService['attempt']>();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: RouterService, useValue: { getCurrentUrl: () => '/fill-order' } },
      FlightSubmitService,
      {
        provide: FlightFillOrderService,
        useValue: {
          destroyed$: NEVER,
          isOnBusiness: () => true,
          flightRoutes: () => [],
          search: () => undefined,
          // Without this flag a service fee would never require an invoice, and the first row of
          // the price test couldn't fail.
          configStatus: () => ({ isPersonallyPay: true }),
        },
      },
      {
        provide: FillOrderVariant,
        useValue: { unsentFields: new Set(), requestOf: (request: FlightBookingRequest) => request },
      },
      { provide: FillOrderChecks, useClass: Checks },
      {
        provide: FillOrderPassengers,
        useValue: {
          isSelfBookingOnly: () => false,
          isAllPassengerOk: () => true,
          selectedPassengers: () => [{ passengerName: '林知远' }],
          // More passengers than seats, and two infants for one adult: the gateway decides about both.
          counts: () => ({ adultCount: 1, childCount: 1, infantCount: 2 }),
        },
      },
      {
        provide: FlightFillOrderFeeService,
        useValue: {
          totalFee: total,
          totalServiceFee: serviceFee,
          remainSeatNum: () => 1,
          isLoading: () => total() === undefined,
          loadMissing: () => undefined,
        },
      },
      {
        provide: FlightFillOrderInsuranceService,
        useValue: Object.assign(new InsuranceChoice(), { requestLines: () => chosen }),
      },
      { provide: DistributionService, useValue: { requireDistribution: true } },
      { provide: FlightPlaceOrderService, useValue: { attempt } },
    ],
  });
  return { submit: TestBed.inject(FlightSubmitService), attempt, overlays, total, serviceFee, chosen };
}

// With a fee of 20 the second form check finds `needsInvoice` true and no invoice, so it reports
// `voucher`. The added insurance changes the request that `knowsTotal` compares, which stops the
// order without naming a section.
it.each([
  ['a new service fee asks for the invoice section', 20, [], ['voucher']],
  ['an added insurance stops the order', 0, [{ insuranceProductCode: 'A' }], []],
  ['nothing changes', 0, [], []],
])('while the order waits for the total price, %s', async (name, fee, insurances, expected) => {
  const { submit, attempt, overlays, total, serviceFee, chosen } = setup();
  const sections: string[] = [];
  submit.invalidSection$.subscribe(section => sections.push(section));
  submit.done(form);
  // Takes the place of the attempt runner by subscribing to the questions. `done` must have called
  // `attempt` synchronously for the first call to be there already.
  const answer = firstValueFrom(attempt.mock.calls[0][0]);
  // The loading overlay shows that the first form check has passed and the wait has begun. A
  // change made before that would be part of the order from the start.
  await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
  serviceFee.set(fee);
  chosen.push(...insurances);
  // Set last, because a known total ends the wait. `tick` then lets Angular run the effects that
  // depend on the signals.
  total.set(1000);
  TestBed.tick();
  expect(await answer).toBe(name === 'nothing changes');
  expect(sections).toEqual(expected);
});

it.each([
  ['is sent', 1, undefined],
  ['is not sent if the user has opened another page meanwhile', 0, '/'],
])('after a slow policy check, the order %s', async (_name, orders, nextPage) => {
  const checked = new Subject<boolean>();
  const { submit, attempt } = setup();
  // The spy has to be in place before `done`, which asks for the check at once. The subject keeps
  // that check open until the test answers it.
  vi.spyOn(TestBed.inject(FillOrderChecks), 'prepare').mockReturnValue(checked);
  submit.done(form);
  // Leaving the page ends the subscription through `takeUntil`, so the `true` that follows reaches
  // nobody.
  if (nextPage) await TestBed.inject(Router).navigateByUrl(nextPage);
  checked.next(true);
  expect(attempt).toHaveBeenCalledTimes(orders);
});
