import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { SettingPage } from './setting.page';

/** The settings and the account pages below them. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: SettingPage },
      {
        path: 'account',
        loadComponent: () =>
          import('@app/auth/account-switch/account-switch.page').then(m => m.AccountSwitchPage),
      },
      comingRoute('reset-password', '重置密码'),
      comingRoute('change-mobile', '绑定手机'),
      comingRoute('delete-account', '注销账户'),
      comingRoute('info', '我的信息'),
    ]),
  ],
})
export class SettingModule {}
