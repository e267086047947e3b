/*
 * Maps the WeChat sign-in addresses to pages. The start page is bundled with this module, while
 * the two pages to which it can send a user without a usable session load when first opened.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { WechatPage } from './wechat.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: WechatPage },
      {
        path: 'login',
        pathMatch: 'full',
        loadComponent: () => import('../wechat-login/wechat-login.page').then(m => m.WechatLoginPage),
      },
      {
        path: 'login/invitation-process',
        loadComponent: () =>
          import('../wechat-invitation-process/wechat-invitation-process.page').then(
            m => m.WechatInvitationProcessPage,
          ),
      },
    ]),
  ],
})
export class WechatModule {}
