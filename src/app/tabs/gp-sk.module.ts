import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { permitted, sharedLineRoutes } from './line-routes';

/** The home tab of government bodies and their single members. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./home/home-page.component').then(m => m.HomePageComponent),
      },
      ...sharedLineRoutes,
      permitted(comingRoute('flight', '机票')),
      permitted(comingRoute('orders', '订单')),
    ]),
  ],
})
export class GpSkModule {}
