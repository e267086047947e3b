import { NgModule } from '@angular/core';
import { Route, RouterModule } from '@angular/router';

const coming = (path: string, title: string): Route => ({
  path,
  data: { title },
  loadComponent: () =>
    import('@app/shared/ui/coming-area/coming-area.component').then(m => m.ComingAreaComponent),
});

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'welcome' },
      {
        path: 'login',
        loadChildren: () => import('./mobile-login/mobile-login.module').then(m => m.MobileLoginModule),
      },
      coming('token-login', '登录'),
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
      coming('dingtalk', '钉钉登录'),
    ]),
  ],
})
export class AuthModule {}
