import type { Provider } from '@angular/core';
import type { Route, Routes } from '@angular/router';
import { FillOrderPassengers } from '../../shared/fill-order/fill-order-passengers';
import { FlightFillOrderFeeService } from '../../shared/fill-order/flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from '../../shared/fill-order/flight-fill-order-insurance.service';
import { FlightPassengerEditService } from '../../shared/fill-order/flight-passenger-edit.service';
import { StaffPassengers } from '../../shared/fill-order/staff-passengers';
import { passengerRoutes } from '../../shared/passenger-editor/passenger.routes';
import { GpFlightFillOrderPassengerService } from './gp-flight-fill-order-passenger.service';
import { GpSkFlightFillOrderPassengerService } from './gp-sk-flight-fill-order-passenger.service';
import { GpSkFrequentTravellerService } from './gp-sk-frequent-traveller.service';

const bankRoute: Route = {
  path: 'bank',
  loadChildren: () => import('@app/people/fields/bank-list/bank-list.module').then(m => m.BankListPageModule),
};

/** Beside the fill order of a unit. */
export const gpPassengerRoutes: Routes = passengerRoutes({
  children: [
    {
      path: 'budget',
      loadComponent: () =>
        import('@app/shared/ui/budget-list/budget-list.component').then(m => m.BudgetListComponent),
    },
    bankRoute,
    {
      path: '',
      pathMatch: 'full',
      loadComponent: () =>
        import('../passenger-editor/gp-flight-passenger-editor.page').then(
          m => m.GpFlightPassengerEditorPage,
        ),
    },
  ],
});

/** Beside the fill order of a private trip. */
export const gpSkPassengerRoutes: Routes = [
  {
    path: 'passenger-editor',
    children: [
      bankRoute,
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('../frequent-editor/gp-sk-frequent-editor.page').then(m => m.GpSkFrequentEditorPage),
      },
    ],
  },
];

/** What the fill order of a unit shares with these pages. */
export const gpPassengerProviders: Provider[] = [
  FlightFillOrderFeeService,
  FlightFillOrderInsuranceService,
  FlightPassengerEditService,
  GpFlightFillOrderPassengerService,
  { provide: FillOrderPassengers, useExisting: GpFlightFillOrderPassengerService },
  { provide: StaffPassengers, useExisting: GpFlightFillOrderPassengerService },
];

/** The same for private trips. */
export const gpSkPassengerProviders: Provider[] = [
  FlightFillOrderFeeService,
  FlightFillOrderInsuranceService,
  GpSkFlightFillOrderPassengerService,
  GpSkFrequentTravellerService,
  { provide: FillOrderPassengers, useExisting: GpSkFlightFillOrderPassengerService },
];
