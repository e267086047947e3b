/*
 * Tests StaffPassengers through two small subclasses, from adding people to storing them, loading
 * them again and checking them against an agreement. The function setup replaces storage and HTTP
 * services with stubs, calls setup of the service with a plain business trip, and returns the
 * service with a shortcut to the chosen ids. Tests that need another trip call passengers.setup
 * again before they add anybody.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { StorageService } from '@app/core/session/storage.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import type { TravelEmployee } from '@app/people/records';
import { tmcPassengerDemands } from '../passenger-rules';
import { WhitelistService } from '../whitelist.service';
import { StaffPassengers } from './staff-passengers';

/** As in the line of the government. */
@Injectable()
class Passengers extends StaffPassengers {
  protected readonly demands = tmcPassengerDemands;
}
/** As in the corporate line. */
@Injectable()
class OpenPassengers extends Passengers {
  /**
   * The only difference between the two lines here, and so what the rows about approval sheets
   * turn on.
   */
  protected override readonly isSheetForAll = true;
}

const employee = (id: string, docNo: string): TravelEmployee => ({
  id,
  surnameCn: '林',
  givenNameCn: id,
  mobile: '13800138000',
  employeeDocs: [{ docType: 'IdCard', docNo }],
});
const ann = employee('安', '320106198904122719');
/**
 * The record has no birthday, but digits 7 to 14 of the number contain one. It makes this person
 * ten years old at departure, hence a child, while the other employee is an adult.
 */
const child = employee('童', '320106201604211538');
const visit = {
  departureDate: '2026-12-28',
  priceSources: ['IBEPLUS'],
  config: {},
  isOnBusiness: true,
  useExternalParams: false,
};

/**
 * The parameter matched is the answer of the agreement check for everybody, and onSheet lists the
 * employees whom the approval sheet names.
 */
function setup(matched = true, useClass = Passengers, onSheet: TravelEmployee[] = []) {
  const stored = new Map<string, unknown>();
  const storage = {
    // Stores a copy, so that later changes to the passengers cannot reach what was saved.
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
          // Puts the approval number it is called with onto the employee. A passenger with OA-1
          // thus shows that the number was passed along.
          getEmployees: ([id]: string[], approvalNo: string) => of([{ ...employee(id, ann.id), approvalNo }]),
        },
      },
      { provide: WhitelistService, useValue: { checkTravellersInWhiteList } },
      { provide: EmployeeManageHttpService, useValue: { getEmployeeForTravelInfo: () => of(ann) } },
    ],
  });
  // The token is Passengers even when useClass is OpenPassengers, so the tests need not know which
  // line they run.
  const passengers = TestBed.inject(Passengers);
  passengers.setup(visit);
  return {
    passengers,
    checkTravellersInWhiteList,
    names: () => passengers.selectedPassengers().map(({ id }) => id),
  };
}

// The same employee comes once through addPassenger and once through addFirst, and must not take a
// second place.
it('has everybody once, whoever brings them', async () => {
  const { passengers, names } = setup();
  passengers.addPassenger([ann, child]);
  await firstValueFrom(passengers.addFirst(ann.id));
  expect(names()).toEqual(['安', '童']);
  expect(passengers.counts()).toEqual({ adultCount: 1, childCount: 1, infantCount: 0 });
});

// The config of the trip is empty, so the user has no right to book for others.
it('with an approval sheet, whoever books only for themselves flies on its number', async () => {
  const { passengers } = setup();
  passengers.setup({ ...visit, useExternalParams: true });
  await firstValueFrom(passengers.addFirst(ann.id));
  expect(passengers.isForSelfAlone()).toBe(true);
  expect(passengers.selectedPassengers()).toMatchObject([{ id: '安', approvalNo: 'OA-1' }]);
});

// Only the corporate line puts the user on the list by itself, and only if the sheet names them.
// The other people on the sheet are not added.
it.each([
  ['corporate', 'names the user', OpenPassengers, [child, ann], ['安']],
  ['corporate', 'names others', OpenPassengers, [child], []],
  ['government', 'names the user', Passengers, [child, ann], []],
])('on the %s line, whoever books for others with a sheet that %s', async (...row) => {
  const [, , line, onSheet, expected] = row;
  const { passengers, names } = setup(true, line, onSheet);
  passengers.setup({ ...visit, config: { canBookingForOthers: true }, useExternalParams: true });
  // Where nobody is added, the stream may complete without a value, and firstValueFrom would
  // reject without a default.
  await firstValueFrom(passengers.addFirst(ann.id), { defaultValue: undefined });
  expect(names()).toEqual(expected);
});

it('brings back who was left behind, with the texts of the new trip', async () => {
  const { passengers, names } = setup();
  passengers.setup({ ...visit, priceSources: ['QUNAR'] });
  passengers.addPassenger([child]);
  passengers.addFrequnceTraveller([{ id: '旅', surnameCn: '孙', givenNameCn: '晓', docs: [] }]);
  expect(passengers.isAllPassengerOk()).toBe(false);
  // The passengers are saved before cleanup and loaded only after setup has received the new trip,
  // so they are judged by its price sources. Only the employee returns, not the traveller added
  // beside them.
  passengers.cacheTravellers();
  passengers.cleanup();

  passengers.setup(visit);
  await firstValueFrom(passengers.loadCacheTraveller());
  expect(names()).toEqual(['童']);
  expect(passengers.isAllPassengerOk()).toBe(true);
});

// With no protocols the check passes without a request. With one, the stub refuses everybody, and
// the passenger keeps that mark until the document changes.
it('an agreement that does not cover somebody holds until another document is used', async () => {
  const { passengers, checkTravellersInWhiteList } = setup(false);
  passengers.addPassenger([ann]);
  expect(await firstValueFrom(passengers.checkTravellersInWhiteList([]))).toBe(true);
  expect(checkTravellersInWhiteList).not.toHaveBeenCalled();
  const protocols = [{ airlineCode: 'MU', protocolCode: 'P1' }];
  expect(await firstValueFrom(passengers.checkTravellersInWhiteList(protocols))).toBe(false);
  const [refused] = passengers.selectedPassengers();
  // A new phone number leaves the document as it was, so the refusal must survive this update.
  passengers.updatePassengerInfo({ ...refused, mobile: '13900139000' });
  expect(passengers.isAllPassengerOk()).toBe(false);
  // Starts from the refused record, mark included, so the service itself has to clear
  // isNotInWhiteList when it sees the other document.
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
