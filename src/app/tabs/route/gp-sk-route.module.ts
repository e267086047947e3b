/*
 * Maps the paths below the itinerary tab of government users. The empty path shows the list,
 * `orders` loads its child routes on demand and needs a login, and the order pages, built with the
 * government flight detail, are spread in beside them on the same level.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LoginGuard } from '@app/core/navigation/guards';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { govFlightDetailRoute } from '@app/flight/flight.routes';
import { orderPageRoutes } from '@app/mine/orders/orders.routes';
import { GpSkRouteListPageComponent } from './route-list-page.component';

/** Routes of the itinerary tab for government users. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: GpSkRouteListPageComponent },
      {
        path: 'orders',
        data: preloadFrom('gp-sk-route'),
        canActivate: [LoginGuard],
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.GpSkOrdersPageModule),
      },
      ...orderPageRoutes(govFlightDetailRoute),
    ]),
  ],
})
export class GpSkRoutePageModule {}
