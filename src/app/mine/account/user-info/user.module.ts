import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { UserInfoPage } from './user-info.page';

/** The page with the employee's record, as the child page "info" of both the tab "我的" and the settings. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: UserInfoPage }])],
})
export class UserModule {}
