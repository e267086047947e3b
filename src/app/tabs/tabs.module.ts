import { NgModule } from '@angular/core';
import { Route, RouterModule } from '@angular/router';
import { LoginGuard } from '@app/core/navigation/guards';
import { TabsPageComponent } from './tabs/tabs-page.component';

const coming = (path: string, title: string, ...canActivate: (typeof LoginGuard)[]): Route => ({
  path,
  data: { title },
  canActivate,
  loadComponent: () =>
    import('@app/shared/ui/coming-area/coming-area.component').then(m => m.ComingAreaComponent),
});

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        component: TabsPageComponent,
        children: [
          coming('gp-sk', '首页', LoginGuard),
          coming('tmc', '首页'),
          coming('mine', '我的', LoginGuard),
          coming('tmc-approval', '审批', LoginGuard),
          coming('gp-sk-approval', '审批', LoginGuard),
          coming('tmc-route', '行程', LoginGuard),
          coming('gp-sk-route', '行程', LoginGuard),
        ],
      },
    ]),
  ],
})
export class TabsModule {}
