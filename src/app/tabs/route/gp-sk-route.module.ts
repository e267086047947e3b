import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LoginGuard } from '@app/core/navigation/guards';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { GpSkRouteListPageComponent } from './route-list-page.component';
import { orderDetailRoutes } from './route.routes';

/** The itinerary tab of government bodies and their single members. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: GpSkRouteListPageComponent },
      { ...comingRoute('orders', '我的订单'), canActivate: [LoginGuard] },
      ...orderDetailRoutes,
    ]),
  ],
})
export class GpSkRoutePageModule {}
