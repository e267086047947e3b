/*
 * Tests how the fee service adds up fares, taxes and service fees for the selected passengers, and
 * what happens if a request fails or answers late. `setup` creates the service with a simple
 * passenger selection and mocked requests, which by default answer at once. The tests then call
 * `fees.setup` with the flights, select passengers and read the signals of the service. A test
 * that needs another answer changes the mock before the request is sent.
 */
import { Injectable, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import type { FlightPassenger } from '../../shared/booking-records';
import { FlightChildInfantPricingService } from '../flight-child-infant-pricing.service';
import { FlightConfigHttpService } from '../flight-config-http.service';
import { withOrderData } from '../../orders/order-detail/replacement.service';
import type { FlightInfo, FlightRouteInfo } from '../../shared/flight-records';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';

/**
 * Has no passenger rules: `check` and `adopt` return what they get, so the types given to `add`
 * reach the fee service unchanged.
 */
@Injectable()
class Passengers extends FillOrderPassengers {
  protected readonly cacheKey = 'test';
  protected check = (passenger: FlightPassenger) => passenger;
  protected adopt = (passenger: FlightPassenger) => passenger;
  isAllPassengerOk = () => true;
  /**
   * Replaces the selection instead of extending it: after `add('Adult')`, a call of `add('Adult',
   * 'Child')` leaves one adult and one child.
   */
  add(...types: FlightPassenger['passengerType'][]) {
    this.selection.set(types.map(passengerType => ({ passengerName: '', wasEmployee: true, passengerType })));
  }
}

/**
 * An adult costs 500 + 50 = 550 and a child, who pays no taxes here, 250. With the service fee of
 * 20, these become 570 and 270.
 */
const trip = {
  flightsId: 'S',
  flightInfo: { id: 'F', adultTax: { airportFee: 50, oilFee: 0 }, childTax: { airportFee: 0, oilFee: 0 } },
  bunk: { id: 'B', priceSource: 'GP', remainNum: 4, adultPrice: { factBunkPrice: 500 } },
} as FlightRouteInfo;
/**
 * The tests expect the service to treat the two errors differently: after `lost` the amount is
 * missing and can be requested again, while `refused` is a final answer.
 */
const lost = new AppError(ErrorType.http, 901, '');
const refused = new AppError(ErrorType.business, 5, '该舱位无法预订儿童票');

function setup() {
  const overlays = new FakeOverlays();
  // A string, as the type allows: the totals thus also show that the fee is added as a number.
  const getFlightServiceFee = vi.fn((): Observable<number | string> => of('20'));
  const getChildAndInfantPrice = vi.fn((_trips: unknown, type: string): Observable<unknown> =>
    of({ type, list: [{ factBunkPrice: 250 }] }),
  );
  // Insurance is never loading and costs nothing, so it doesn't influence the totals.
  const insurance = { isLoading: signal(false), price: signal(0) };
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      FlightFillOrderFeeService,
      { provide: FillOrderPassengers, useClass: Passengers },
      { provide: FlightFillOrderInsuranceService, useValue: insurance },
      { provide: FlightConfigHttpService, useValue: { getFlightServiceFee } },
      { provide: FlightChildInfantPricingService, useValue: { getChildAndInfantPrice } },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('400') } },
    ],
  });
  // The token is the abstract class; the cast makes `add` available.
  const passengers = TestBed.inject(FillOrderPassengers) as Passengers;
  const fees = TestBed.inject(FlightFillOrderFeeService);
  return { passengers, fees, overlays, getFlightServiceFee, getChildAndInfantPrice };
}

it('has no total until all fares and fees have loaded, and requests each once', () => {
  const { passengers, fees, getChildAndInfantPrice } = setup();
  // Keeps the request open until `next`, so that the test can read the total while a fare is
  // loading.
  const answer = new Subject<unknown>();
  getChildAndInfantPrice.mockReturnValue(answer);
  fees.setup([trip], true);
  passengers.add('Adult');
  expect(fees.totalFee()).toBe(570);
  passengers.add('Adult', 'Child');
  passengers.add('Adult', 'Child', 'Child');
  // No partial sum: the adult's 570 alone would be too low for this booking.
  expect(fees.totalFee()).toBeUndefined();
  answer.next({ type: 'Child', list: [{ factBunkPrice: 250 }] });
  expect(fees.totalFee()).toBe(570 + 2 * 270);
  // The second selection with children came while the first request was still open, and must not
  // send another.
  expect(getChildAndInfantPrice).toHaveBeenCalledTimes(1);
});

it('requests a fare or fee again after an error, and keeps the child', () => {
  const { passengers, fees, getFlightServiceFee, getChildAndInfantPrice } = setup();
  getFlightServiceFee.mockReturnValueOnce(throwError(() => lost));
  getChildAndInfantPrice.mockReturnValueOnce(throwError(() => ({ error: lost, type: 'Child' })));
  fees.setup([trip], true);
  passengers.add('Adult', 'Child');
  expect(fees.totalFee()).toBeUndefined();
  // Both `Once` answers are used up by now, so this second attempt gets the default fee and fare.
  fees.loadMissing();
  expect(fees.totalFee()).toBe(570 + 270);
});

// The flight with the fewest seats sets the limit: 9 and 4 give 4. A 0 sets no limit, so 0 and 4
// give 4, and a single 0 gives `Infinity`.
it.each([
  [[9, 4], 4],
  [[0, 4], 4],
  [[0], Infinity],
])('with %j seats in the cabins, %s are left', (seats, left) => {
  const { fees } = setup();
  fees.setup(
    seats.map(remainNum => ({ ...trip, bunk: { ...trip.bunk, remainNum } })),
    false,
  );
  expect(fees.remainSeatNum()).toBe(left);
});

it('a service fee that the gateway refuses counts as 0', () => {
  const { passengers, fees, getFlightServiceFee } = setup();
  getFlightServiceFee.mockReturnValue(throwError(() => refused));
  fees.setup([trip], true);
  passengers.add('Adult');
  // 500 + 50, without the 20. A refused fee leaves a valid total, unlike a lost one.
  expect(fees.totalFee()).toBe(550);
});

it.each([
  ['a lost service fee can be left out', lost, undefined, true],
  ['a lost service fee can not be left out while the fare of a child is missing, too', lost, lost, false],
  ['a missing fare of a child can not be left out', undefined, lost, false],
])('%s', (_name, feeError, fareError, canOrder) => {
  const { passengers, fees, getFlightServiceFee, getChildAndInfantPrice } = setup();
  if (feeError) getFlightServiceFee.mockReturnValue(throwError(() => feeError));
  if (fareError) getChildAndInfantPrice.mockReturnValue(throwError(() => ({ error: fareError })));
  fees.setup([trip], true);
  passengers.add('Adult', 'Child');
  // The total is undefined in all three cases. `isOnlyServiceFeeMissing` tells whether the service
  // fee is the only gap; a missing fare makes it false.
  expect([fees.totalFee(), fees.isOnlyServiceFeeMissing()]).toEqual([undefined, canOrder]);
});

it.each([
  ['a business error', refused, []],
  ['an expired search', new AppError(ErrorType.business, 3, '航班查询结果已失效，请重新查询'), []],
  ['code 80', new AppError(ErrorType.system, 80, '该舱位无法预订儿童票'), []],
  ['a response without a fare', new AppError(ErrorType.business, ErrorCode.empty, ''), ['Child']],
])('removes children after %s, and shows an alert', async (_name, error, unavailable) => {
  const { passengers, fees, overlays, getChildAndInfantPrice } = setup();
  getChildAndInfantPrice.mockReturnValue(throwError(() => ({ error, type: 'Child' })));
  fees.setup([trip], false);
  passengers.add('Adult', 'Child');
  expect(passengers.counts().childCount).toBe(0);
  // Only a cabin that has no fare for children stays closed to them.
  expect(fees.unavaliablePassengerTypes()).toEqual(unavailable);
  // The alert opens asynchronously, so the test polls for it. The 400 at the end of the message is
  // the service number from the fake `CommonInfoService`.
  await vi.waitFor(() =>
    expect(overlays.top('alert')?.options['message']).toBe('该航班不支持儿童价预订，请拨打客服电话400'),
  );
});

it('ignores a late response to the previous booking', () => {
  const { passengers, fees, getFlightServiceFee } = setup();
  const late = new Subject<number>();
  getFlightServiceFee.mockReturnValueOnce(late);
  fees.setup([trip], true);
  // Starts another booking while the first fee request is open. With `false` no service fee is
  // charged, so the total must stay 550 when the late 20 arrives.
  fees.setup([trip], false);
  late.next(20);
  late.complete();
  passengers.add('Adult');
  expect(fees.totalFee()).toBe(550);
});

it('loads the fare of a child again when another flight replaces the chosen one', () => {
  const { passengers, fees, getChildAndInfantPrice } = setup();
  fees.setup([trip], true);
  passengers.add('Child');
  expect(fees.totalFee()).toBe(270);
  getChildAndInfantPrice.mockReturnValue(of({ type: 'Child', list: [{ factBunkPrice: 400 }] }));
  // Only the cabin's `id` changes, and the child stays selected. The old fare of 250 must not be
  // reused: the total becomes 400 + 20.
  fees.setup([{ ...trip, bunk: { ...trip.bunk, id: 'C' } }], true);
  expect(fees.totalFee()).toBe(420);
});

it.each([
  ['the fare', { oilFee: 30 }, 280],
  ['the ticket of the failed order, if the fare has none', {}, 270],
  ['the ticket of the failed order, if those of the fare are 0', { airportFee: 0, oilFee: 0 }, 270],
])('on a replacement flight, a child pays the taxes of %s', (_, taxes, total) => {
  const { passengers, fees, getChildAndInfantPrice } = setup();
  getChildAndInfantPrice.mockReturnValue(of({ type: 'Child', list: [{ factBunkPrice: 250, ...taxes }] }));
  const end = { dateTime: '2026-12-30 08:00' };
  const lostTicket = { feeInfo: { airportFee: 0, oilFee: 20 } };
  // `withOrderData` carries the taxes of the child's ticket in the failed order over to the
  // flight, where the fee service finds them.
  const flightInfo = withOrderData(
    { id: 'F', departure: end, arrival: end } as FlightInfo,
    {
      routes: [{ segments: [{}] }],
      passengers: [{ passengerType: 'Child', flightOrderTicketBos: [lostTicket] }],
    } as unknown as FlightOrderDetail,
  );
  const replacement = { ...trip, flightInfo };
  fees.setup([replacement], false);
  passengers.add('Child');
  // There is no service fee here. An oil fee of 30 in the fare gives 250 + 30 = 280; otherwise the
  // 20 from the old ticket gives 270.
  expect(fees.totalFee()).toBe(total);
});
