import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { UserInfoPage } from './user-info.page';

/** The page "info", below the account tab and below the settings. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: UserInfoPage }])],
})
export class UserModule {}
