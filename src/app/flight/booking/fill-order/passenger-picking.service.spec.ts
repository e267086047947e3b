/*
 * Tests PassengerPickingService in two ways: directly, by the navigation that addTraveler starts,
 * and through the two passenger list components, by the delete buttons that they render. Both
 * groups build their providers with providersFor, which puts one passengers object behind three
 * tokens, so that the service and the lists read the same signals. The streams for edits and
 * travellers stay silent, so nothing but the test changes the passengers.
 */
import { NEVER, Subject, of } from 'rxjs';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { GpEmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { FlightPassengerListComponent } from '../../corp-booking/fill-order/flight-passenger-list.component';
import { GpFlightFillOrderPassengerService } from '../../gov-booking/passengers/gp-flight-fill-order-passenger.service';
import { GpFlightPassengerListComponent } from '../../gov-booking/passengers/gp-flight-passenger-list.component';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { OrganisationPassengers } from './organisation-passengers';
import { PassengerPickingService } from './passenger-picking.service';

/**
 * The fee stub knows only the number of seats. A test in which people are really picked or edited
 * also needs unavaliablePassengerTypes here, because the service filters them by it before it adds
 * them.
 */
const providersFor = (passengers: object, push = vi.fn(async () => true)) => [
  provideOverlays(new FakeOverlays()),
  PassengerPickingService,
  { provide: FillOrderPassengers, useValue: passengers },
  { provide: OrganisationPassengers, useValue: passengers },
  { provide: GpFlightFillOrderPassengerService, useValue: passengers },
  { provide: FlightFillOrderFeeService, useValue: { remainSeatNum: signal(3) } },
  { provide: FlightPassengerEditService, useValue: { watchPassengerChange: () => new Subject() } },
  {
    provide: TravellerService,
    useValue: { updateAddedTraveller: () => undefined, getTraveller: () => new Subject() },
  },
  { provide: AuthService, useValue: { loginUserInfo: of({ id: 'user' }) } },
  { provide: RouterService, useValue: { push, getCurrentUrl: () => '' } },
];

// One adult on 3 seats leaves 2 free, hence the 2 in the last row. Business trips and approvals
// get no limit in the address, even though the same seats are left.
it.each([
  ['colleagues', { isOnBusiness: true }, 'employee-list', undefined],
  ['travellers of an approval', { isOnBusiness: true, useExternalParams: true }, 'passenger-list', undefined],
  ['travellers of a private trip', { isOnBusiness: false }, 'frequent-travellers', 2],
])(
  'the page for %s limits the selection to the free seats only on private trips',
  (_, trip, path, maxSelect) => {
    const push = vi.fn(async () => true);
    // The trip of the row is spread last, so that its useExternalParams can replace the false
    // given here.
    const passengers = {
      counts: signal({ adultCount: 1, childCount: 0, infantCount: 0 }),
      selectedPassengers: signal([{ id: '1' }]),
      context: signal({ useExternalParams: false, config: {}, ...trip }),
    };
    TestBed.configureTestingModule({
      providers: providersFor(passengers, push),
    });
    TestBed.inject(PassengerPickingService).addTraveler();
    // Array lengths must match too, so on the first two rows push may get the path and no further
    // argument.
    expect(push.mock.calls).toMatchObject([[path, ...(maxSelect ? [{ queryParams: { maxSelect } }] : [])]]);
    // The picker for colleagues must stay unlimited on private trips as well, where the limit
    // travels in the query parameters.
    expect(TestBed.inject(EmployeePickerService).maxSelection).toBe(Infinity);
  },
);

it.each([
  ['a company', FlightPassengerListComponent],
  ['an authority', GpFlightPassengerListComponent],
])(
  'employees of %s who may book only for themselves can remove the colleagues of a failed booking',
  async (_, list) => {
    const selectedPassengers = signal(['user', 'colleague'].map(id => ({ id, passengerName: id })));
    // With isSelfBookingOnly true, canDelete depends on the number of passengers and on whether
    // the id is that of the signed-in user, which is 'user' in the AuthService stub.
    const passengers = {
      counts: signal({ adultCount: 2, childCount: 0, infantCount: 0 }),
      selectedPassengers,
      isSelfBookingOnly: signal(true),
      context: signal({ isOnBusiness: true, useExternalParams: false, config: {} }),
    };
    TestBed.configureTestingModule({
      providers: [
        ...providersFor(passengers),
        { provide: CommonInfoService, useValue: { getServiceNumber: () => NEVER } },
        { provide: GpEmployeeManageHttpService, useValue: { getFrequentEmployee: () => NEVER } },
        { provide: EmployeeLoginInfoService, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent<unknown>(list);
    // Reads the names from the labels of the delete buttons. It waits for the fixture first, so
    // that a second call sees the list as rendered after the signal has changed.
    const removable = async () => {
      await fixture.whenStable();
      const buttons = (fixture.nativeElement as HTMLElement).querySelectorAll('button[aria-label^="删除"]');
      return [...buttons].map(button => button.getAttribute('aria-label'));
    };
    expect(await removable()).toEqual(['删除colleague']);
    // Drops the user and keeps the colleague. The last passenger cannot be removed, even if it is
    // somebody else, so no button is left.
    selectedPassengers.update(([, colleague]) => [colleague]);
    expect(await removable()).toEqual([]);
  },
);
