/*
 * Maps the paths below the general info page to their pages. The page itself comes with this
 * module, while the travellers, address and invoice editors are fetched through `loadChildren`
 * when first needed. GeneralInfoPage pushes `traveller-editor`, `address` and `invoice` as plain
 * strings, so renaming one of these paths here means changing it there too.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { GeneralInfoPage } from './general-info.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: GeneralInfoPage },
      {
        path: 'address',
        loadChildren: () =>
          import('@app/people/addresses/address-editor/address-editor.module').then(
            m => m.AddressEditorPageModule,
          ),
      },
      {
        path: 'traveller-list',
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
            m => m.FrequentTravellerListPageModule,
          ),
      },
      {
        path: 'traveller-editor',
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-editor/frequent-traveller-editor.module').then(
            m => m.FrequentTravellerEditorPageModule,
          ),
      },
      {
        path: 'invoice',
        loadChildren: () =>
          import('@app/invoice/invoice-edit/invoice-edit.module').then(m => m.InvoiceEditModule),
      },
    ]),
  ],
})
export class GeneralInfoPageModule {}
