/*
 * Tests who gets onto the passenger list, with which travel approval, and what is restored from
 * the cache. `setup` creates the service with in-memory storage and fake answers for colleagues,
 * approvals and the whitelist. A test then calls `passengers.setup` again with the context that
 * its case needs, since the rules read the booking rights, the approval and the replaced booking
 * from there. Order matters in several tests: passengers added before `addUserIfNeeded`, or a
 * `cleanup` between two bookings, change the result.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { addTravellerCacheKey, gpSkAddTravellerCacheKey } from '@app/core/constants/storage-keys';
import { StorageService } from '@app/core/session/storage.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import type { FlightRouteInfo } from '../../shared/flight-records';
import type { FlightOrderDetail } from '../../shared/order-records';
import { tmcPassengerRequirements } from '../passenger-rules';
import { WhitelistService } from '../whitelist.service';
import { OrganisationPassengers } from './organisation-passengers';

/**
 * The smallest concrete form of the abstract class. It is also the injection token, under which
 * `setup` can provide a subclass.
 */
@Injectable()
class Passengers extends OrganisationPassengers {
  protected readonly requirements = tmcPassengerRequirements;
}
/**
 * In corporate bookings, every user may book for all travellers of the travel approval from the sign-in link.
 */
@Injectable()
class OpenPassengers extends Passengers {
  protected override readonly approvalLetsBookForOthers = true;
}

/**
 * The id doubles as the given name, so id '安' gives the passenger name '林安', which the replaced
 * bookings below refer to.
 */
const employee = (id: string, docNo: string): TravelEmployee => ({
  id,
  surnameCn: '林',
  givenNameCn: id,
  mobile: '13800138000',
  employeeDocs: [{ docType: 'IdCard', docNo }],
});
/**
 * An identity card number contains the birth date from its seventh digit on. On the travel day in
 * `context` these two are 37 and 10 years old, so they count as an adult and a child.
 */
const ann = employee('安', '320106198904122719');
const child = employee('童', '320106201604211538');
/**
 * The empty `config` grants no right to book for others, so by default the user may book only for
 * themselves.
 */
const context = {
  departureDate: '2026-12-28',
  lastDay: '2026-12-28',
  priceSources: ['IBEPLUS'],
  config: {},
  isOnBusiness: true,
  useExternalParams: false,
};

/**
 * `matched` is the whitelist's answer for everybody, `useClass` selects the kind of booking, and
 * `onSheet` lists the people whom the travel approval names.
 */
function setup(matched = true, useClass = Passengers, onSheet: TravelEmployee[] = []) {
  const stored = new Map<string, unknown>();
  const storage = {
    // Stores a copy, as real storage would, so later changes to a passenger can't alter what was
    // cached.
    saveValue: async (key: string, value: unknown) => void stored.set(key, structuredClone(value)),
    getValue: async (key: string) => stored.get(key),
  };
  const checkTravellersInWhiteList = vi.fn((people: readonly { passengerName: string }[]) =>
    of({ matched, passengers: people.map(one => ({ ...one, name: one.passengerName, matched })) }),
  );
  TestBed.configureTestingModule({
    providers: [
      { provide: Passengers, useClass },
      { provide: StorageService, useValue: storage },
      {
        provide: EmployeeLoginInfoService,
        useValue: {
          getInfo: () => of({ approval: { approvalNo: 'OA-1' } }),
          getEmployeeListInApprovalSheet: () => of(onSheet),
          // Returns the number it was asked with, so a test can see that the approval from
          // `getInfo` was passed on.
          getEmployees: ([id]: string[], approvalNo: string) => of([{ ...employee(id, ann.id), approvalNo }]),
        },
      },
      { provide: WhitelistService, useValue: { checkTravellersInWhiteList } },
      { provide: EmployeeManageHttpService, useValue: { getEmployeeForTravelInfo: () => of(ann) } },
    ],
  });
  const passengers = TestBed.inject(Passengers);
  passengers.setup(context);
  return {
    passengers,
    stored,
    checkTravellersInWhiteList,
    // Reads the selection anew on each call and returns ids, not the passengers' names.
    names: () => passengers.selectedPassengers().map(({ id }) => id),
  };
}

// The user is already in the list when `addUserIfNeeded` delivers the same id again, so the list
// keeps its length and order.
it('lists a passenger once who is added twice', async () => {
  const { passengers, names } = setup();
  passengers.addPassenger([ann, child]);
  await firstValueFrom(passengers.addUserIfNeeded(ann.id));
  expect(names()).toEqual(['安', '童']);
  expect(passengers.counts()).toEqual({ adultCount: 1, childCount: 1, infantCount: 0 });
});

it('a user who books only for themselves travels on the number of the travel approval', async () => {
  const { passengers } = setup();
  passengers.setup({ ...context, useExternalParams: true });
  await firstValueFrom(passengers.addUserIfNeeded(ann.id));
  expect(passengers.isSelfBookingOnly()).toBe(true);
  expect(passengers.selectedPassengers()).toMatchObject([{ id: '安', approvalNo: 'OA-1' }]);
});

// With external parameters the user arrives with 'OA-1', which has to give way to 'OA-0'. Without
// them the user arrives with no number, and the gap is filled. The id of the approval must follow
// the number in both cases.
it.each([
  ['brings another travel approval', true],
  ['brings no travel approval', false],
])('keeps the travel approval of the replaced booking when the login %s', async (_, useExternalParams) => {
  const { passengers } = setup();
  const replaced = { routes: [], passengers: [{ passengerName: '林安', approvalNo: 'OA-0' }] };
  passengers.setup({ ...context, useExternalParams, replaced });
  await firstValueFrom(passengers.addUserIfNeeded(ann.id));
  expect(passengers.selectedPassengers()).toMatchObject([{ approvalNo: 'OA-0', approvalId: 'OA-0' }]);
});

it.each([
  ['without a travel approval', undefined],
  ['with their own travel approval', 'OA-2'],
])('a passenger %s does not get that of a namesake in the replaced booking', (_, approvalNo) => {
  const { passengers } = setup();
  const replaced = { routes: [], passengers: [{ passengerName: '林安', approvalNo: 'OA-0' }] };
  // The right to book for others is what matters here: a name alone then no longer proves that the
  // passenger is the person from the failed booking.
  passengers.setup({ ...context, config: { canBookingForOthers: true }, replaced });
  passengers.addPassenger([{ ...ann, approvalNo }]);
  expect(passengers.selectedPassengers()[0].approvalNo).toBe(approvalNo);
});

// In the first row the child is on the approval too, but only the user is preselected. The last
// row differs from it just in the class, whose `approvalLetsBookForOthers` isn't switched on.
it.each([
  ['corporate', 'that names the user adds the user first', OpenPassengers, [child, ann], ['安']],
  ['corporate', 'that names only others adds no passenger', OpenPassengers, [child], []],
  ['government', 'that names the user adds no passenger', Passengers, [child, ann], []],
])('in a %s booking for others, a travel approval %s', async (...row) => {
  const [, , passengersClass, onSheet, expected] = row;
  const { passengers, names } = setup(true, passengersClass, onSheet);
  passengers.setup({ ...context, config: { canBookingForOthers: true }, useExternalParams: true });
  // `addUserIfNeeded` may complete without a value, and `firstValueFrom` would then reject. The
  // default turns that into a normal end.
  await firstValueFrom(passengers.addUserIfNeeded(ann.id), { defaultValue: undefined });
  expect(names()).toEqual(expected);
});

it.each([
  ['may book only for themselves', {}, false],
  ['is named by the travel approval', { canBookingForOthers: true }, true],
])('a user who %s is not added to the passengers of the replaced booking', async (...row) => {
  const [, config, useExternalParams] = row;
  const { passengers, names } = setup(true, OpenPassengers, [child, ann]);
  const replaced = { routes: [], passengers: [{ passengerName: '林童' }] };
  passengers.setup({ ...context, config, useExternalParams, replaced });
  // Must come before `addUserIfNeeded`: the replaced booking keeps the user out only once somebody
  // is selected.
  passengers.addPassenger([child]);
  await firstValueFrom(passengers.addUserIfNeeded(ann.id), { defaultValue: undefined });
  expect(names()).toEqual(['童']);
});

it('an optional travel approval is preset only for the passengers whom it names', async () => {
  const { passengers, names } = setup();
  const config = { canBookingForOthers: true };
  // Names the user and 'x' but not the child, so the child stays without a number. 'x' is named as
  // well but brings 'OA-2', which the preset must not overwrite.
  const optionalApproval = { approvalNo: 'OA-1', travellerIds: [ann.id, 'x'] };
  passengers.setup({ ...context, config, optionalApproval });
  await firstValueFrom(passengers.addUserIfNeeded(ann.id), { defaultValue: undefined });
  // 'x' has the child's document number and is still listed separately, since the ids differ.
  passengers.addPassenger([child, { ...employee('x', child.id), approvalNo: 'OA-2' }]);
  const numbers = () => passengers.selectedPassengers().map(({ approvalNo }) => approvalNo);
  expect(names()).toEqual(['安', '童', 'x']);
  expect(numbers()).toEqual(['OA-1', undefined, 'OA-2']);
  // Clearing the number in the editor has to last: an edit doesn't apply the preset again.
  passengers.updatePassengerInfo({ ...passengers.selectedPassengers()[0], approvalNo: '' });
  expect(numbers()).toEqual(['', undefined, 'OA-2']);

  // Empties the selection for a second booking whose approval doesn't name the user, so nobody is
  // preselected.
  passengers.cleanup();
  passengers.setup({ ...context, config, optionalApproval: { ...optionalApproval, travellerIds: ['x'] } });
  await firstValueFrom(passengers.addUserIfNeeded(ann.id), { defaultValue: undefined });
  expect(names()).toEqual([]);
});

/**
 * Departs at 07:30, while the order below says 08:10 on the same day. The cache must therefore
 * match by flight number and day, not by time.
 */
const trip = (flightNo: string) =>
  ({ flightInfo: { flightNo, departure: { dateTime: '2026-12-28 07:30' } } }) as FlightRouteInfo;
const orderOf = (flightNo: string, ...names: string[]) =>
  ({
    routes: [{ segments: [{ flightNo, departureDateTime: '2026-12-28 08:10' }] }],
    passengers: names.map(passengerName => ({ passengerName })),
  }) as FlightOrderDetail;

it('restores the passengers of the replaced order, with the error texts of the new trip', async () => {
  const { passengers, names } = setup();
  // Plays one booking up to the caching of its passengers. `cleanup` comes first, so that nobody
  // is carried over from the previous one.
  const attempt = async (flightNo: string, ...people: TravelEmployee[]) => {
    passengers.cleanup();
    passengers.setup({ ...context, priceSources: ['QUNAR'] });
    passengers.addPassenger(people);
    await passengers.cacheTravellers([trip(flightNo)]);
  };
  // The child is cached under two flights with different projects, so the restored project shows
  // which entry was used.
  await attempt('MU1', ann, { ...child, projectId: 'P1' });
  expect(passengers.isAllPassengerOk()).toBe(false);
  await attempt('MU2', { ...child, projectId: 'P2' });
  passengers.cleanup();

  // Back to the default price source, under which these passengers are complete. If the errors
  // found for the other source were restored too, `isAllPassengerOk` would stay false.
  passengers.setup(context);
  const restore = (order: FlightOrderDetail) => firstValueFrom(passengers.loadCacheTraveller(order));
  // The entry for 'MU1' also contains the adult, but only people named in the order come back.
  await restore(orderOf('MU1', '林童'));
  expect(passengers.selectedPassengers()).toMatchObject([{ id: '童', projectId: 'P1' }]);
  expect(passengers.isAllPassengerOk()).toBe(true);
  await restore(orderOf('MU1', '林安', '林童'));
  expect(names()).toEqual(['安', '童']);
  // Nothing is cached for this flight. The result is an empty list, so the two passengers restored
  // before don't remain.
  await restore(orderOf('MU3', '林童'));
  expect(names()).toEqual([]);
});

it('restores passengers that another page has cached, but only for trips of the same kind', async () => {
  const { passengers, names, stored } = setup();
  const flights = 'MU1 2026-12-28';
  // Uses the field `docs` and carries an old error text. `adopt` moves the documents to
  // `employeeDocs` and drops the error.
  const kept = {
    id: '旅',
    passengerName: 'Sun/Xiao',
    wasEmployee: false,
    docs: ann.employeeDocs,
    errors: '发卡行',
  };
  stored.set(gpSkAddTravellerCacheKey, [{ flights, passengers: [kept] }]);
  // Passengers in the format in which an earlier version stored them.
  stored.set(addTravellerCacheKey, [kept]);
  // The gateway has returned the name in capitals.
  const order = orderOf('MU1', 'SUN/XIAO');
  // The context is still a business trip and the cached person is no employee, so the matching
  // flight and name aren't enough.
  await firstValueFrom(passengers.loadCacheTraveller(order));
  expect(names()).toEqual([]);
  passengers.setup({ ...context, isOnBusiness: false });
  await firstValueFrom(passengers.loadCacheTraveller(order));
  expect(passengers.selectedPassengers()).toMatchObject([{ id: '旅', employeeDocs: ann.employeeDocs }]);
});

// The fake whitelist refuses everybody here. Without agreements there is nothing to ask, so the
// first call answers true and sends no request.
it('a passenger outside an airline agreement stays refused until they use another document', async () => {
  const { passengers, checkTravellersInWhiteList } = setup(false);
  passengers.addPassenger([ann]);
  expect(await firstValueFrom(passengers.checkTravellersInWhiteList([]))).toBe(true);
  expect(checkTravellersInWhiteList).not.toHaveBeenCalled();
  const protocols = [{ airlineCode: 'MU', protocolCode: 'P1' }];
  expect(await firstValueFrom(passengers.checkTravellersInWhiteList(protocols))).toBe(false);
  const [refused] = passengers.selectedPassengers();
  // A new phone number leaves the document unchanged, so the refusal stays.
  passengers.updatePassengerInfo({ ...refused, mobile: '13900139000' });
  expect(passengers.isAllPassengerOk()).toBe(false);
  // The edited passenger still carries the refusal from `refused`. It is `updatePassengerInfo`
  // that clears it, because the document type and number differ from the stored ones.
  passengers.updatePassengerInfo({
    ...refused,
    docType: 'Passport',
    docNo: 'E1',
    docExpiredDate: '2030-01-01',
    nationality: 'CN',
    passengerName: 'LIN/AN',
  });
  expect(passengers.selectedPassengers()[0].isNotInWhiteList).toBe(false);
});
