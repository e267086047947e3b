import type { Routes } from '@angular/router';
import { voucherRoutes } from '@app/invoice/invoice.routes';
import { InvoiceSamplesPage } from './invoice-samples.page';

/** The invoice pages, with a start page that shows their widgets. */
export const invoiceSamplesRoutes: Routes = [
  { path: '', pathMatch: 'full', component: InvoiceSamplesPage },
  ...voucherRoutes,
];
