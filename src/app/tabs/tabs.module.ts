import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { LoginGuard } from '@app/core/navigation/guards';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { GpSkModule } from './gp-sk.module';
import { TabsPageComponent } from './tabs/tabs-page.component';
import { TmcModule } from './tmc.module';

const canActivate = [LoginGuard];

// The home tab comes with the shell, which always opens it first.
const children: Routes = [
  { path: 'gp-sk', canActivate, loadChildren: () => GpSkModule },
  { path: 'tmc', loadChildren: () => TmcModule },
  { path: 'mine', canActivate, loadChildren: () => import('./mine.module').then(m => m.MineModule) },
  { ...comingRoute('tmc-approval', '审批'), canActivate },
  { ...comingRoute('gp-sk-approval', '审批'), canActivate },
  {
    path: 'tmc-route',
    canActivate,
    loadChildren: () => import('./route/route.module').then(m => m.RoutePageModule),
  },
  {
    path: 'gp-sk-route',
    canActivate,
    loadChildren: () => import('./route/gp-sk-route.module').then(m => m.GpSkRoutePageModule),
  },
];

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TabsPageComponent, children }])] })
export class TabsModule {}
