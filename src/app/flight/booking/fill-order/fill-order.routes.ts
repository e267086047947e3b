import type { Routes } from '@angular/router';
import { voucherRoutes } from '@app/invoice/invoice.routes';

/** The booking form and the pages for the voucher, which corporate and government bookings share. */
export const fillOrderRoutes: Routes = [
  ...voucherRoutes,
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./flight-fill-order.page').then(m => m.FlightFillOrderPage),
  },
];
