/*
 * Shows the registration page at the empty child path of its route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { GpRegisterPage } from './gp-register.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: GpRegisterPage }])],
})
export class GPRegisterModule {}
