import type { Routes } from '@angular/router';
import {
  gpPassengerProviders,
  gpPassengerRoutes,
  gpSkPassengerProviders,
  gpSkPassengerRoutes,
} from '../passengers/gov-passenger.routes';
import { GpPassengerSamplesPage } from './gp-passenger-samples.page';
import { GpSkPassengerSamplesPage } from './gp-sk-passenger-samples.page';

/** The passengers of government bookings around pages that book nothing. */
export const passengerSampleRoutes: Routes = [
  {
    path: 'unit',
    providers: gpPassengerProviders,
    children: [{ path: '', pathMatch: 'full', component: GpPassengerSamplesPage }, ...gpPassengerRoutes],
  },
  {
    path: 'private',
    providers: gpSkPassengerProviders,
    children: [{ path: '', pathMatch: 'full', component: GpSkPassengerSamplesPage }, ...gpSkPassengerRoutes],
  },
];
