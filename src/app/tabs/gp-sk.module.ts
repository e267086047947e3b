/*
 * Puts the home page at the empty path, followed by the shared routes and two lazily loaded areas.
 * The router tries routes in order, so those in `sharedRoutes` come before `flight` and `orders`.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadNext } from '@app/core/navigation/preload-next-pages';
import { HomePageComponent } from './home/home-page.component';
import { permitted, sharedRoutes } from './shared-routes';

/** Routes of the home tab for government users, and of the pages below it. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        component: HomePageComponent,
      },
      ...sharedRoutes,
      permitted({
        path: 'flight',
        data: preloadNext,
        // A static import at the top would pull the flight code into this module's bundle.
        loadChildren: () => import('@app/flight/flight.routes').then(m => m.GpSkFlightPageModule),
      }),
      permitted({
        path: 'orders',
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.GpSkOrdersPageModule),
      }),
    ]),
  ],
})
export class GpSkModule {}
