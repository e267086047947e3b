/*
 * Maps the empty path to the traveller editor and loads the bank list lazily under `bank`.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FrequentTravellerEditorPage } from './frequent-traveller-editor.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: FrequentTravellerEditorPage },
      {
        path: 'bank',
        // The editor's `openBanks` pushes `bank`, so both strings must change together.
        loadChildren: () => import('../../fields/bank-list/bank-list.module').then(m => m.BankListPageModule),
      },
    ]),
  ],
})
export class FrequentTravellerEditorPageModule {}
