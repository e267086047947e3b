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
      coming('welcome', '欢迎页'),
      {
        path: 'register',
        loadChildren: () => import('./gp-register/gp-register.module').then(m => m.GPRegisterModule),
      },
      coming('invitation-process', '邀请'),
      coming('wechat', '微信登录'),
      coming('dingtalk', '钉钉登录'),
    ]),
  ],
})
export class AuthModule {}
