/*
 * Checks that a response without travellers ends the loading state with an empty list.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FrequentTravellerHttpService } from '@app/people/travellers/frequent-traveller-http.service';
import { GpSkFlightFillOrderPassengerService } from './gp-sk-flight-fill-order-passenger.service';
import { GpSkFrequentTravellerService } from './gp-sk-frequent-traveller.service';

// An undefined list would mean that loading is still going on, so each of these responses must
// give an empty array.
it.each([null, {}, { content: null }])('the response %o means that the user has no travellers', response => {
  TestBed.configureTestingModule({
    providers: [
      GpSkFrequentTravellerService,
      { provide: GpSkFlightFillOrderPassengerService, useValue: {} },
      { provide: FrequentTravellerHttpService, useValue: { search: () => of(response) } },
    ],
  });
  // The fake request answers synchronously, so the list is filled as soon as subscribe returns.
  const travellers = TestBed.inject(GpSkFrequentTravellerService);
  travellers.getData().subscribe();
  expect(travellers.all()).toEqual([]);
});
