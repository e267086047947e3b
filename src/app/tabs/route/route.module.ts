import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { flightDetailRoute } from '@app/flight/flight.routes';
import { productDetailRoutes } from '@app/mine/orders/orders.routes';
import { RouteListPageComponent } from './route-list-page.component';

/** The itinerary tab of companies and their single members. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: RouteListPageComponent },
      {
        path: 'orders',
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.OrdersPageModule),
      },
      flightDetailRoute,
      ...productDetailRoutes,
    ]),
  ],
})
export class RoutePageModule {}
