/*
 * Routes the settings page and the account pages below it. The settings page is part of this
 * module, while the others are loaded when they are first needed. `SettingPage` opens `info`,
 * `account`, `reset-password` and `change-mobile` by these paths, so a path must be changed in
 * both places.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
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
      {
        path: 'reset-password',
        loadComponent: () =>
          import('../account/reset-password/reset-password.page').then(m => m.ResetPasswordPage),
      },
      {
        path: 'change-mobile',
        loadComponent: () =>
          import('../account/change-mobile/change-mobile.page').then(m => m.ChangeMobilePage),
      },
      {
        path: 'delete-account',
        children: [
          {
            path: '',
            pathMatch: 'full',
            loadComponent: () =>
              import('../account/delete-account/delete-account.page').then(m => m.DeleteAccountPage),
          },
          {
            path: 'confirm',
            canDeactivate: [LeaveConfirmGuard],
            // The guard is asked before the user leaves this second step. The first step, at the
            // empty path, can be left without it.
            loadComponent: () =>
              import('../account/delete-account/delete-confirm.component').then(
                m => m.DeleteConfirmComponent,
              ),
          },
        ],
      },
      {
        path: 'info',
        // This entry loads a module instead of a component, so the pages below `info` are routed
        // there.
        loadChildren: () => import('../account/user-info/user.module').then(m => m.UserModule),
      },
    ]),
  ],
})
export class SettingModule {}
