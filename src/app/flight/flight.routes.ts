/*
 * Maps the flight URLs of corporate and government users to pages that are loaded on demand. Each
 * of the two modules wraps its routes in a parent with an empty path, which adds nothing to the
 * URL but provides the URLs and keys for that group of users to the pages below it. The two order
 * detail routes bring these providers themselves, so they also work when they are placed in
 * another route tree. The router takes the first entry that matches, so the order within a list
 * matters.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Route, type Routes } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { LoginGuard } from '@app/core/navigation/guards';
import { GpSkFlightPayRoutes } from './gov-booking/pay.routes';
import { flightOperationRoutes, forChanges } from './orders/operation.routes';
import { govFlightUrlsAndKeys, tmcFlightUrlsAndKeys } from './shared/flight-urls-and-keys';

/** The order page of a corporate order, which the order list and the itinerary open. */
export const flightDetailRoute: Route = {
  path: 'flight-detail/:orderId',
  providers: [tmcFlightUrlsAndKeys],
  loadChildren: () => import('./orders/orders.routes').then(m => m.OrderDetailPageModule),
};

/** The order page of a government order. */
export const govFlightDetailRoute: Route = {
  path: 'flight-detail/:orderId',
  providers: [govFlightUrlsAndKeys],
  // Both detail routes import the same file; only the module picked from it differs.
  loadChildren: () => import('./orders/orders.routes').then(m => m.GpSkOrderDetailPageModule),
};

const govFlightRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    // With `pathMatch: 'full'` this entry takes only a URL that has nothing left after the
    // parent's part.
    loadComponent: () => import('./search/gp-sk-flight/flight.page').then(m => m.FlightPage),
  },
  {
    path: 'list',
    data: preloadFrom('flight'),
    canActivate: [LoginGuard],
    // `canActivate` runs after the child routes have been loaded, so the guard can stop the
    // navigation but not the download.
    loadChildren: () => import('./search/search.routes').then(m => m.GpSkFlightListModule),
  },
  {
    path: 'orders',
    canActivate: [LoginGuard],
    children: [
      {
        path: '',
        pathMatch: 'full',
        // The guard on `orders` also covers its children, so this page and the `list` below need
        // none of their own.
        loadComponent: () =>
          import('@app/mine/orders/operation-list/operation-list.page').then(m => m.FlightOperationListPage),
      },
      ...GpSkFlightPayRoutes,
      ...flightOperationRoutes,
      {
        path: 'list',
        data: forChanges,
        // The same module as for the `list` outside `orders`. The route data `forChanges` is what
        // distinguishes the two uses.
        loadChildren: () => import('./search/search.routes').then(m => m.GpSkFlightListModule),
      },
      govFlightDetailRoute,
    ],
  },
  {
    path: 'airports',
    data: { ...preloadFrom('flight'), domesticOnly: true },
    // The spread keeps what `preloadFrom` returns and adds the flag beside it; assigning either
    // one alone would lose the other.
    loadChildren: () => import('./search/airports/airports.module').then(m => m.AirportsPageModule),
  },
  {
    path: 'guide',
    loadChildren: () => import('./search/business-guide/business-guide.routes').then(m => m.guideRoutes),
  },
];

/** The pages behind "机票" on the corporate home page. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        providers: [tmcFlightUrlsAndKeys],
        children: [
          {
            path: 'inner-flight',
            data: preloadFrom('flight'),
            loadChildren: () => import('./search/search.routes').then(m => m.FlightListPageModule),
          },
          {
            path: '',
            // An empty path without `pathMatch: 'full'` matches the start of any URL. This entry
            // therefore stands last: placed first, its module would be loaded and searched even
            // for `inner-flight`.
            loadChildren: () => import('./search/search.routes').then(m => m.FlightHomeModule),
          },
        ],
      },
    ]),
  ],
})
export class FlightPageModule {}

/** The pages behind "机票" on the government home page. */
@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', providers: [govFlightUrlsAndKeys], children: govFlightRoutes }]),
  ],
})
export class GpSkFlightPageModule {}
