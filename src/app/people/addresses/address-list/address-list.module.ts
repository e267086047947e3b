/*
 * Serves the address list at the empty path and the editor below it at `editor`, whose code is
 * loaded when that route is first opened.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AddressListComponent } from './address-list.component';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: AddressListComponent },
      {
        path: 'editor',
        // The dynamic import keeps the editor out of the list's own bundle.
        loadChildren: () =>
          import('../address-editor/address-editor.module').then(m => m.AddressEditorPageModule),
      },
    ]),
  ],
})
export class AddressListModule {}
