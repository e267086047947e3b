/*
 * Routes the traveller list at this module's own path and the editor beside it, under
 * `traveller-editor`. A dynamic import keeps the editor's code in a separate chunk.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FrequentTravellerListPage } from './frequent-traveller-list.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: FrequentTravellerListPage },
      {
        path: 'traveller-editor',
        loadChildren: () =>
          import('../frequent-traveller-editor/frequent-traveller-editor.module').then(
            m => m.FrequentTravellerEditorPageModule,
          ),
      },
    ]),
  ],
})
export class FrequentTravellerListPageModule {}
