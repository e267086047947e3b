import type { Routes } from '@angular/router';
import { comesNextFrom } from '@app/core/navigation/preload-next-pages';
import { voucherRoutes } from '@app/invoice/invoice.routes';

/** The fill order with the pages that it opens in every line. */
export const fillOrderRoutes: Routes = [
  ...voucherRoutes,
  {
    path: '',
    pathMatch: 'full',
    data: comesNextFrom('bunks'),
    loadComponent: () => import('./flight-fill-order.page').then(m => m.FlightFillOrderPage),
  },
];
