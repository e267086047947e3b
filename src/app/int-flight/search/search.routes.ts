import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/** Routes of the page with the details and the price of one flight, and of the booking form that it opens. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./bunk-list/common-flight-bunk-list.page').then(m => m.CommonFlightBunkListPage),
      },
      {
        path: 'fill',
        data: preloadFrom('bunk-list'),
        loadChildren: () => import('../booking/booking.routes').then(m => m.CommonFlightFillOrderPageModule),
      },
    ]),
  ],
})
export class CommonFlightBunkListModule {}

/**
 * Routes of the flight list and of the pages that it opens. In the list's address, "list/:tripIndex", the
 * index is 0 for outbound flights and 1 for return flights.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./list/common-flight-list.page').then(m => m.CommonFlightListPage),
      },
      {
        path: 'bunk-list',
        data: preloadFrom('list'),
        loadChildren: () => CommonFlightBunkListModule,
      },
    ]),
  ],
})
export class FlightListModule {}
