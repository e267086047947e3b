import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { InvoiceDistributionComponent } from './invoice-distribution/invoice-distribution.component';
import { InvoicePageComponent } from './invoice-form/invoice-form.component';
import { InvoiceView } from './invoice-view/invoice-view.component';

const editor = () => import('./invoice-edit/invoice-edit.module').then(m => m.InvoiceEditModule);

/** The invoice pages. The routes of booking forms and order pages contain them as the child "invoice". */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: InvoicePageComponent },
      // A second URL of the invoice form. The delivery page ("distribution") opens the form here.
      { path: 'invoice', pathMatch: 'full', component: InvoicePageComponent },
      { path: 'preview', component: InvoiceView },
      { path: 'distribution', pathMatch: 'full', component: InvoiceDistributionComponent },
      {
        path: 'distribution/address',
        loadChildren: () =>
          import('@app/people/addresses/address-list/address-list.module').then(m => m.AddressListModule),
      },
      { path: 'edit', loadChildren: editor },
      { path: 'invoice/edit', loadChildren: editor },
    ]),
  ],
})
export class InvoiceModule {}
