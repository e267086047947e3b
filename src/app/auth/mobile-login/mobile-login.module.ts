/*
 * Serves `MobileLoginPage` at the empty path below the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MobileLoginPage } from './mobile-login.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: MobileLoginPage }])],
})
export class MobileLoginModule {}
