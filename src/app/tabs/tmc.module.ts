import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadNext } from '@app/core/navigation/preload-next-pages';
import { HomeModule } from './home/home.module';
import { permitted, sharedRoutes } from './shared-routes';

/**
 * Routes of the home tab, and of the pages below it, for employees of companies and for members who travel
 * for themselves.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadChildren: () => HomeModule,
      },
      ...sharedRoutes,
      permitted({
        path: 'flight',
        data: preloadNext,
        loadChildren: () => import('@app/flight/flight.routes').then(m => m.FlightPageModule),
      }),
      permitted({
        path: 'orders',
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.OrdersPageModule),
      }),
    ]),
  ],
})
export class TmcModule {}
