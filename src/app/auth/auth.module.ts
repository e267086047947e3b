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
      coming('login', '登录'),
      coming('token-login', '登录'),
      coming('welcome', '欢迎页'),
      coming('register', '注册'),
      coming('invitation-process', '邀请'),
      coming('wechat', '微信登录'),
      coming('dingtalk', '钉钉登录'),
    ]),
  ],
})
export class AuthModule {}
