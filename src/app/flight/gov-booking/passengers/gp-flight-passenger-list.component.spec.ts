/*
 * Checks what the add button of the business passenger list does when the flight has no seat left
 * for another passenger. The real picking service runs on top of fake passengers, fees and
 * navigation, and the test looks at which pages were opened.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { EmployeeLoginInfoService } from '@app/approval/employee-login-info.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { GpEmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { FillOrderPassengers } from '../../booking/fill-order/fill-order-passengers';
import { FlightFillOrderFeeService } from '../../booking/fill-order/flight-fill-order-fee.service';
import { FlightPassengerEditService } from '../../booking/fill-order/flight-passenger-edit.service';
import { OrganisationPassengers } from '../../booking/fill-order/organisation-passengers';
import { GpFlightFillOrderPassengerService } from './gp-flight-fill-order-passenger.service';
import { GpFlightPassengerListComponent } from './gp-flight-passenger-list.component';

// Each row holds the case, the value of useExternalParams and the paths that should be opened.
it.each([
  ['travellers of an approval can be added', true, ['passenger-list']],
  ['no colleague can be added', false, []],
])('without free seats, %s', (_name, useExternalParams, opened) => {
  // Records the navigation and resolves to true, as if it had succeeded.
  const push = vi.fn(async (_path: string) => true);
  // One object serves all three passenger tokens below, so the component and the picking service
  // see the same single adult and the same context.
  const passengers = {
    counts: signal({ adultCount: 1, childCount: 0, infantCount: 0 }),
    selectedPassengers: signal([{ id: '1' }]),
    context: signal({ isOnBusiness: true, useExternalParams, config: {} }),
  };
  // With an empty template no child component is created, so their dependencies need no fakes. The
  // constructor still runs and asks for the frequent travellers.
  TestBed.overrideComponent(GpFlightPassengerListComponent, { set: { template: '', imports: [] } });
  // One remaining seat minus one adult leaves no room. The sources that answer NEVER keep the
  // loading of names pending, so it cannot affect the result.
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: FillOrderPassengers, useValue: passengers },
      { provide: OrganisationPassengers, useValue: passengers },
      { provide: GpFlightFillOrderPassengerService, useValue: passengers },
      { provide: FlightFillOrderFeeService, useValue: { remainSeatNum: signal(1) } },
      { provide: FlightPassengerEditService, useValue: { watchPassengerChange: () => NEVER } },
      { provide: GpEmployeeManageHttpService, useValue: { getFrequentEmployee: () => NEVER } },
      { provide: EmployeeLoginInfoService, useValue: { getInfo: () => NEVER } },
      { provide: AuthService, useValue: { loginUserInfo: NEVER } },
      { provide: RouterService, useValue: { push, getCurrentUrl: () => '' } },
    ],
  });
  // The brackets give access to the protected method, which the template would call on a tap.
  TestBed.createComponent(GpFlightPassengerListComponent).componentInstance['addTraveler']();
  // Compares just the paths and ignores further arguments of push.
  expect(push.mock.calls.map(([path]) => path)).toEqual(opened);
});
