import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { HomeModule } from './home/home.module';
import { permitted, sharedLineRoutes } from './line-routes';

/** The home tab of companies and their single members. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadChildren: () => HomeModule,
      },
      ...sharedLineRoutes,
      permitted(comingRoute('flight', '机票')),
      permitted(comingRoute('orders', '订单')),
    ]),
  ],
})
export class TmcModule {}
