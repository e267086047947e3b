import type { Routes } from '@angular/router';
import { voucherRoutes } from '@app/invoice/invoice.routes';

/** The fill order with the pages that it opens in every line. */
export const fillOrderRoutes: Routes = [
  ...voucherRoutes,
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./flight-fill-order.page').then(m => m.FlightFillOrderPage),
  },
];
