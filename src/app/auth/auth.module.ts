/*
 * Maps the paths for signing in and registering to their feature modules, with welcome as the
 * default. The login module is bundled with this one, and the others are loaded through dynamic
 * imports.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MobileLoginModule } from './mobile-login/mobile-login.module';

/**
 * An empty path is a prefix of every URL, so the redirect needs pathMatch 'full' to apply only
 * when nothing follows.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'welcome' },
      {
        path: 'login',
        // Returns the statically imported class, so opening login needs no separate download of
        // this module.
        loadChildren: () => MobileLoginModule,
      },
      {
        path: 'token-login',
        loadChildren: () => import('./h5-login/h5-login.module').then(m => m.H5LoginModule),
      },
      {
        path: 'welcome',
        loadChildren: () => import('./welcome/welcome.module').then(m => m.WelcomeModule),
      },
      {
        path: 'register',
        loadChildren: () => import('./gp-register/gp-register.module').then(m => m.GPRegisterModule),
      },
      {
        path: 'invitation-process',
        loadChildren: () =>
          import('./invitation-process/invitation-process.module').then(m => m.InvitationProcessModule),
      },
      {
        path: 'wechat',
        loadChildren: () => import('./wechat/wechat.module').then(m => m.WechatModule),
      },
      {
        path: 'dingtalk',
        loadChildren: () => import('./dingtalk/dingtalk.module').then(m => m.DingTalkModule),
      },
    ]),
  ],
})
export class AuthModule {}
