import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { LoginGuard, userKindGuard } from '@app/core/navigation/guards';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { GpSkModule } from './gp-sk.module';
import { TabsPageComponent } from './tabs/tabs-page.component';
import { TmcModule } from './tmc.module';

const canActivate = [LoginGuard];
const loadApproval = () =>
  import('@app/approval/approval/approval-page.module').then(m => m.ApprovalPageModule);

// A signed-in user first sees the home tab: `tmc` for companies and members, `gp-sk` for government users. So
// the code of these two loads together with the tab bar, and that of the other tabs later.
const children: Routes = [
  { path: 'gp-sk', canActivate, loadChildren: () => GpSkModule },
  { path: 'tmc', loadChildren: () => TmcModule },
  {
    path: 'mine',
    data: preloadFrom('tabs'),
    canActivate,
    loadChildren: () => import('@app/mine/mine.module').then(m => m.MineModule),
  },
  { path: 'tmc-approval', canActivate, loadChildren: loadApproval },
  { path: 'gp-sk-approval', canActivate, loadChildren: loadApproval },
  {
    path: 'tmc-route',
    data: preloadFrom('tmc'),
    canActivate: [LoginGuard, userKindGuard],
    loadChildren: () => import('./route/route.module').then(m => m.RoutePageModule),
  },
  {
    path: 'gp-sk-route',
    data: preloadFrom('gp-sk'),
    canActivate: [LoginGuard, userKindGuard],
    loadChildren: () => import('./route/gp-sk-route.module').then(m => m.GpSkRoutePageModule),
  },
];

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TabsPageComponent, children }])] })
export class TabsModule {}
