import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadNext } from '@app/core/navigation/preload-next-pages';
import { HomeModule } from './home/home.module';
import { permitted, sharedLineRoutes } from './line-routes';

/** Routes of the home tab for corporate users and their personal members, and of the pages below it. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadChildren: () => HomeModule,
      },
      ...sharedLineRoutes,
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
