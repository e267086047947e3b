import { TestBed } from '@angular/core/testing';
import { type Observable, lastValueFrom, of, throwError } from 'rxjs';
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

const refused$ = throwError(() => new AppError(ErrorType.business, 3, '查询结果已失效，请重新查询'));

it.each<[string, Observable<never> | undefined, Observable<never> | undefined]>([
  ['whitelist', refused$, undefined],
  ['policy', undefined, refused$],
])('a refused %s check stops the order, and its message has one button', async (_name, covered$, policy$) => {
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      TmcFillOrderChecks,
      { provide: FlightFillOrderService, useValue: { isOnBusiness: () => true } },
      {
        provide: FlightFillOrderPassengerService,
        useValue: {
          selectedPassengers: () => [],
          checkTravellersInWhiteList: () => covered$ ?? of(true),
        },
      },
      {
        provide: FlightOverrunCheckService,
        useValue: { checkOverrun: () => policy$ ?? of({ wasOverrun: false }) },
      },
      { provide: BookingConflictService, useValue: {} },
      { provide: RouterService, useValue: {} },
    ],
  });
  const submission = { flightRoutes: [], request: { routes: [] } } as unknown as OrderSubmission;
  const checks = TestBed.inject(TmcFillOrderChecks).preOrderChecks(submission);
  expect(await lastValueFrom(confirmAll(...checks))).toBe(false);
  await vi.waitFor(() => expect(overlays.top('alert')?.buttons).toEqual(['确定']));
  expect(overlays.top('alert')?.options['message']).toBe('查询结果已失效，请重新查询');
});
