import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { flightDetailRoute } from '@app/flight/flight.routes';
import { orderPageRoutes } from '@app/mine/orders/orders.routes';
import { RouteListPageComponent } from './route-list-page.component';

/** Routes of the itinerary tab for employees of companies, and for members who travel for themselves. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: RouteListPageComponent },
      {
        path: 'orders',
        data: preloadFrom('tmc-route'),
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.OrdersPageModule),
      },
      ...orderPageRoutes(flightDetailRoute),
    ]),
  ],
})
export class RoutePageModule {}
