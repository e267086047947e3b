import type { Routes } from '@angular/router';
import { InvoiceSamplesPage } from './invoice-samples.page';

/** The invoice pages below a page that has every block of them. */
export const invoiceSamplesRoutes: Routes = [
  { path: '', pathMatch: 'full', component: InvoiceSamplesPage },
  { path: 'invoice', loadChildren: () => import('../invoice.module').then(m => m.InvoiceModule) },
  {
    path: 'address-editor',
    loadChildren: () =>
      import('@app/people/addresses/address-editor/address-editor.module').then(
        m => m.AddressEditorPageModule,
      ),
  },
];
