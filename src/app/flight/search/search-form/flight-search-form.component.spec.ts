/*
 * Renders the search form around a plain object of signals and checks that a tap on the round-trip
 * tab has no effect while a search is starting. The object takes the place of
 * `FlightSearchFormService`, so the test reads the result of a tap straight from `isRoundTrip`.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CabinFilterOptions } from '@app/core/constants';
import { AuthService } from '@app/core/session/auth.service';
import { DefaultFlightCities } from './default-places';
import { FlightSearchFormComponent } from './flight-search-form.component';
import { FlightSearchFormService } from './flight-search-form.service';

it('a one-way search stays one-way if the user taps 往返 while it starts', async () => {
  const [departure, arrival] = DefaultFlightCities;
  const form = {
    isRoundTrip: signal(false),
    departureAirport: signal(departure),
    arrivalAirport: signal(arrival),
    pickedDays: signal(['2027-01-04']),
    today: signal('2027-01-01'),
    cabin: signal(CabinFilterOptions[0]),
    awaitsApproval: signal(false),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: FlightSearchFormService, useValue: form },
      { provide: AuthService, useValue: { checkTypes: () => of(false) } },
    ],
  });
  const fixture = TestBed.createComponent(FlightSearchFormComponent);
  const tapRoundTrip = async (isSearching: boolean) => {
    fixture.componentRef.setInput('isSearching', isSearching);
    // The template must have taken in the new input before the tap, or the tap would meet the
    // previous state.
    await fixture.whenStable();
    fixture.nativeElement.querySelectorAll('[role=tab]')[1].click();
    return form.isRoundTrip();
  };
  // The blocked tap comes first, because the second one leaves `isRoundTrip` true.
  expect(await tapRoundTrip(true)).toBe(false);
  expect(await tapRoundTrip(false)).toBe(true);
});
