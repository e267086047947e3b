/*
 * Maps the empty child path, matched in full, to `InvitationProcessPage`; the parent route
 * supplies the address.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { InvitationProcessPage } from './invitation-process.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: InvitationProcessPage }])],
})
export class InvitationProcessModule {}
