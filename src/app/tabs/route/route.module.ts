import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { RouteListPageComponent } from './route-list-page.component';
import { orderDetailRoutes } from './route.routes';

/** The itinerary tab of companies and their single members. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: RouteListPageComponent },
      comingRoute('orders', '我的订单'),
      ...orderDetailRoutes,
    ]),
  ],
})
export class RoutePageModule {}
