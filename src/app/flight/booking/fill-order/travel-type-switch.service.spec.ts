/*
 * Switches a business trip to a private one with the real `TravelTypeSwitchService`, while the
 * storage and the booking form hold different searches, so that the entry left in the map shows
 * which of the two was repeated.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { PageDataService } from '@app/core/session/page-data.service';
import { FlightUrlsAndKeys, TmcFlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import type { FlightListPageData } from '../../shared/flight-records';
import { FillOrderVariant } from './fill-order-variant';
import { FlightFillOrderService } from './flight-fill-order.service';
import { TravelTypeSwitchService } from './travel-type-switch.service';

it('searches the trip of its own form, even after a search in another browser tab', async () => {
  const trip = (departureCode: string) => ({ flightSearchParams: [{ departureCode }] }) as FlightListPageData;
  // This search from CAN stands for what the other tab has left under the same key.
  const stored = new Map<string, unknown>([['flight-list0', trip('CAN')]]);
  // Has to emit a value, even undefined: `researchFlight` waits with `firstValueFrom`, which
  // rejects if the observable completes without one.
  const set = (key: string, value: unknown) => of(void stored.set(key, value));
  const bookingForm = { isOnBusiness: signal(true), search: signal({ ...trip('SHA'), tripIndex: 2 }) };
  const fillOrderVariant = { hasList: true, searches: { resetPageData: vi.fn() }, backToList: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      TravelTypeSwitchService,
      { provide: PageDataService, useValue: { set } },
      { provide: FlightUrlsAndKeys, useClass: TmcFlightUrlsAndKeys },
      { provide: FillOrderVariant, useValue: fillOrderVariant },
      { provide: FlightFillOrderService, useValue: bookingForm },
    ],
  });
  await TestBed.inject(TravelTypeSwitchService).researchFlight();
  // The departure comes from the form, and `tripIndex` falls from 2 to 0 because the new search
  // starts again with the first trip.
  expect(stored.get('flight-list0')).toMatchObject({ ...trip('SHA'), tripIndex: 0, isOnBusiness: false });
  expect(fillOrderVariant.backToList).toHaveBeenCalledOnce();
});
