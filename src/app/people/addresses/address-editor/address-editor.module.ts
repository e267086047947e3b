/*
 * Maps the empty child path to `AddressEditorPage`, so the route that loads this module decides
 * the URL.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AddressEditorPage } from './address-editor.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: AddressEditorPage }])],
})
export class AddressEditorPageModule {}
