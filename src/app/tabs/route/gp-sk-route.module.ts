import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LoginGuard } from '@app/core/navigation/guards';
import { govFlightDetailRoute } from '@app/flight/flight.routes';
import { productDetailRoutes } from '@app/mine/orders/orders.routes';
import { GpSkRouteListPageComponent } from './route-list-page.component';

/** The itinerary tab of government bodies and their single members. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: GpSkRouteListPageComponent },
      {
        path: 'orders',
        canActivate: [LoginGuard],
        loadChildren: () => import('@app/mine/orders/orders.routes').then(m => m.GpSkOrdersPageModule),
      },
      govFlightDetailRoute,
      ...productDetailRoutes,
    ]),
  ],
})
export class GpSkRoutePageModule {}
