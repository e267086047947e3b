import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { AccountPageComponent } from './page-person/account-page.component';
import { TravelPolicyPage } from './travel-policy/travel-policy.page';

/** The user's own corner, shared by both lines. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: AccountPageComponent },
      { path: 'policy', component: TravelPolicyPage },
      {
        path: 'setting',
        loadChildren: () => import('@app/mine/setting/setting.module').then(m => m.SettingModule),
      },
      {
        path: 'general',
        loadChildren: () =>
          import('@app/mine/general-info/general-info.module').then(m => m.GeneralInfoPageModule),
      },
      comingRoute('info', '我的信息'),
      comingRoute('feedback', '意见反馈'),
      comingRoute('about', '关于我们'),
      comingRoute('point', '积分明细'),
      {
        path: 'tmc-orders',
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.OrdersPageModule),
      },
      {
        path: 'gp-sk-orders',
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.GpSkOrdersPageModule),
      },
    ]),
  ],
})
export class MineModule {}
