import { Subject } from 'rxjs';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { OrganisationPassengers } from './organisation-passengers';
import { PassengerPickingService } from './passenger-picking.service';

it.each([
  ['colleagues', { isOnBusiness: true }, 'employee-list', undefined],
  ['travellers of an approval', { isOnBusiness: true, useExternalParams: true }, 'passenger-list', undefined],
  ['travellers of a private trip', { isOnBusiness: false }, 'frequent-travellers', 2],
])(
  'the page for %s limits the selection to the free seats only on private trips',
  (_, trip, path, maxSelect) => {
    const push = vi.fn(async () => true);
    const passengers = {
      counts: signal({ adultCount: 1, childCount: 0, infantCount: 0 }),
      selectedPassengers: signal([{ id: '1' }]),
      context: signal({ useExternalParams: false, config: {}, ...trip }),
    };
    TestBed.configureTestingModule({
      providers: [
        provideOverlays(new FakeOverlays()),
        PassengerPickingService,
        { provide: FillOrderPassengers, useValue: passengers },
        { provide: OrganisationPassengers, useValue: passengers },
        { provide: FlightFillOrderFeeService, useValue: { remainSeatNum: signal(3) } },
        { provide: FlightPassengerEditService, useValue: { watchPassengerChange: () => new Subject() } },
        {
          provide: TravellerService,
          useValue: { updateAddedTraveller: () => undefined, getTraveller: () => new Subject() },
        },
        { provide: RouterService, useValue: { push, getCurrentUrl: () => '' } },
      ],
    });
    TestBed.inject(PassengerPickingService).addTraveler();
    expect(push.mock.calls).toMatchObject([[path, ...(maxSelect ? [{ queryParams: { maxSelect } }] : [])]]);
    expect(TestBed.inject(EmployeePickerService).maxSelection).toBe(Infinity);
  },
);
