import type { Route, Routes } from '@angular/router';

/** The invoice pages. A child route of booking forms and order pages. */
export const invoiceRoute: Route = {
  path: 'invoice',
  loadChildren: () => import('./invoice.module').then(m => m.InvoiceModule),
};

/**
 * The pages that a booking form opens for the voucher: one for the invoice, and one for the postal address.
 */
export const voucherRoutes: Routes = [
  invoiceRoute,
  {
    path: 'address-editor',
    loadChildren: () =>
      import('@app/people/addresses/address-editor/address-editor.module').then(
        m => m.AddressEditorPageModule,
      ),
  },
];
