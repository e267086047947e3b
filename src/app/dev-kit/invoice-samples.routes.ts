import type { Routes } from '@angular/router';
import { voucherRoutes } from '@app/invoice/invoice.routes';
import { InvoiceSamplesPage } from './invoice-samples.page';

/** The invoice pages below a page that has every block of them. */
export const invoiceSamplesRoutes: Routes = [
  { path: '', pathMatch: 'full', component: InvoiceSamplesPage },
  ...voucherRoutes,
];
