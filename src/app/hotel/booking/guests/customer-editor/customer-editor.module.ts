/*
 * Shows the guest editor at the empty path, directly under the parent route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CustomerEditorPage } from './customer-editor.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CustomerEditorPage }])] })
export class CustomerEditorPageModule {}
