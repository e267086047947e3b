/*
 * Checks that chosen people reach only the booking that opened the page last. The tests use the
 * real picker and traveller services, which the bookings share, and call their methods as the
 * pages would. `PeoplePicking` tells its own visit by the identity of the list of ids that it
 * handed to the service.
 */
import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { FrequentTravellerHttpService } from '@app/people/travellers/frequent-traveller-http.service';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { PeoplePicking } from './people-picking';

function setup() {
  const push = vi.fn(async () => true);
  TestBed.configureTestingModule({
    providers: [
      { provide: RouterService, useValue: { push } },
      { provide: FrequentTravellerHttpService, useValue: {} },
    ],
  });
  const picker = TestBed.inject(EmployeePickerService);
  const travellers = TestBed.inject(TravellerService);
  const emitted: string[] = [];
  // Each call makes a separate booking on the same shared services, like two tabs of the app.
  const booking = () => TestBed.runInInjectionContext(() => new PeoplePicking());
  const colleagues = (from: PeoplePicking, name: string, held: string[] = []) =>
    from
      .pickColleagues(held, 'employee-list', {}, 'Train')
      .subscribe(people => emitted.push(`${name}: ${people.map(({ id }) => id).join()}`));
  return { push, picker, travellers, emitted, booking, colleagues };
}

it('the chosen colleagues reach only the booking and the room that opened the picker', () => {
  const { picker, emitted, booking, colleagues } = setup();
  const [here, there] = [booking(), booking()];
  // All three calls pass the same array. The visits can still be told apart, because `pick()`
  // copies it each time.
  const held = ['1'];
  colleagues(here, 'first room', held);
  colleagues(there, 'other tab', held);
  picker.selectEmployees([{ id: '2' }]);
  colleagues(here, 'second room', held);
  picker.selectEmployees([{ id: '3' }, { id: '4' }]);
  picker.addEmployee({ id: '5' });
  // Now the form for a new travel approval opens the same picker, and the user chooses the colleagues 6 and 7
  // for the approval. They must not get into a booking.
  picker.setup([], {}, undefined, true);
  // `setup()` has replaced the list of ids, so this choice ends the subscription of the second
  // room. The next one shows that it stays ended.
  picker.selectEmployees([{ id: '6' }]);
  picker.selectEmployees([{ id: '7' }]);
  expect(emitted).toEqual(['other tab: 2', 'second room: 3,4', 'second room: 5']);
});

it('the list of travellers leaves out those already chosen, and a later visit to it changes nothing', () => {
  const { push, travellers, emitted, booking } = setup();
  const params = { from: 'fill-order', maxSelect: 2 };
  booking()
    .pickTravellers(['1'], 'frequent-travellers', params)
    .subscribe(people => emitted.push(people.map(({ id }) => id).join()));
  expect(push).toHaveBeenCalledExactlyOnceWith('frequent-travellers', { queryParams: params });
  expect(travellers.addedTravllerIds).toEqual(['1']);
  travellers.updateFrequentTraveller([{ id: '2' }]);
  // Stands for a later visit to the list from elsewhere: a new array, so traveller 3 must not
  // arrive.
  travellers.updateAddedTraveller([]);
  travellers.updateFrequentTraveller([{ id: '3' }]);
  expect(emitted).toEqual(['2']);
});
