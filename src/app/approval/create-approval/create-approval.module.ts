/*
 * Binds the empty child path to CreateApprovalPage, so the parent route determines its URL.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CreateApprovalPage } from './create-approval.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: CreateApprovalPage }])],
})
export class CreateApprovalPageModule {}
