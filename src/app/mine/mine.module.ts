/*
 * Maps the paths of the account tab to their pages. The account page and the travel policy belong
 * to this module's own code, while the other areas are fetched through `loadChildren`. The two
 * order lists also carry preload data and are guarded by `userKindGuard`, so a change to the
 * access rule of one has to be weighed for the other.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { userKindGuard } from '@app/core/navigation/guards';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { AccountPageComponent } from './page-person/account-page.component';
import { TravelPolicyPage } from './travel-policy/travel-policy.page';

/** The routes of the account tab, for corporate and government users. */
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
      { path: 'info', loadChildren: () => import('./account/user-info/user.module').then(m => m.UserModule) },
      {
        path: 'feedback',
        loadChildren: () => import('./feedback/feedback.module').then(m => m.FeedbackPageModule),
      },
      { path: 'about', loadChildren: () => import('./about/about.module').then(m => m.AboutModule) },
      { path: 'point', loadChildren: () => import('./point/point.module').then(m => m.PointModule) },
      {
        path: 'tmc-orders',
        data: preloadFrom('mine'),
        canActivate: [userKindGuard],
        // `canActivate` decides whether the page opens, not whether its code is fetched: Angular
        // loads the children while it matches the address, before the guard runs.
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.OrdersPageModule),
      },
      {
        path: 'gp-sk-orders',
        data: preloadFrom('mine'),
        canActivate: [userKindGuard],
        // Comes from the same file as the route above but takes another module from it, so both
        // paths share one import.
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.GpSkOrdersPageModule),
      },
    ]),
  ],
})
export class MineModule {}
