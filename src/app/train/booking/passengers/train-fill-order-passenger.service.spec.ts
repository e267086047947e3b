/*
 * Checks that the passenger list belongs to the booking form that is open now: neither a record
 * that arrives late nor a form that closes late may change it. `setUp` replaces the HTTP service
 * by a stub that returns a new subject for each request, so a test decides when a record arrives.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import { TrainFillOrderPassengerService } from './train-fill-order-passenger.service';

const rules = { policy: {}, departureDate: '2027-01-10', validDocs: [] };

function setUp() {
  const records: Subject<TravelEmployee>[] = [];
  const getEmployeeForTravelInfo = () => {
    const record = new Subject<TravelEmployee>();
    records.push(record);
    return record;
  };
  TestBed.configureTestingModule({
    providers: [{ provide: EmployeeManageHttpService, useValue: { getEmployeeForTravelInfo } }],
  });
  const passengers = TestBed.inject(TrainFillOrderPassengerService);
  return { passengers, records, ids: () => passengers.selectedPassengers().map(({ id }) => id) };
}

it('an employee record that loads late is not added to a private trip', () => {
  const { passengers, records, ids } = setUp();
  passengers.setup(rules);
  passengers.addSelf('1');
  passengers.clearPassengers();
  // `clearPassengers` has unsubscribed from this request, so the record reaches nobody.
  records[0].next({ id: '1' });
  expect(ids()).toEqual([]);
  passengers.addSelf('1');
  records[1].next({ id: '1' });
  expect(ids()).toEqual(['1']);
});

it('a booking form that closes late does not clear the passengers of the next one', () => {
  const { passengers, ids } = setUp();
  const first = passengers.setup(rules);
  passengers.select([{ id: '1' }]);
  const second = passengers.setup(rules);
  // The repeated id ends up in the list once.
  passengers.select([{ id: '2' }, { id: '2' }]);
  // The second `setup` has already ended this subscription. Its teardown has run and can't run
  // again on the new list.
  first.unsubscribe();
  expect(ids()).toEqual(['2']);
  // Passenger 1 is no longer in the list, so `update` ignores this call instead of adding a
  // passenger.
  passengers.update({ ...passengers.selectedPassengers()[0], id: '1' });
  passengers.update({ ...passengers.selectedPassengers()[0], mobile: '138' });
  expect(passengers.selectedPassengers()).toMatchObject([{ id: '2', mobile: '138' }]);
  second.unsubscribe();
  expect(ids()).toEqual([]);
});
