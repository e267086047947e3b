import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/**
 * The routes of the corporate search form and of the pages below its URL: the airport page, and the lists of
 * international flights from `int-flight/`. The domestic lists have their routes in `FlightListPageModule`.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: 'airports',
        data: preloadFrom('flight'),
        loadChildren: () => import('./airports/airports.module').then(m => m.AirportsPageModule),
      },
      {
        path: 'list/:tripIndex',
        loadChildren: () => import('@app/int-flight/search/search.routes').then(m => m.FlightListModule),
      },
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./flight-home/flight-home.page').then(m => m.FlightHomePage),
      },
    ]),
  ],
})
export class FlightHomeModule {}

const tmcList = () => import('./flight-list/tmc-flight-list.page').then(m => m.SearchFlightPageComponent);
const govList = () => import('./flight-list/gp-sk-flight-list.page').then(m => m.GpSKFlightListPage);
const tmcCabins = () =>
  import('./flight-bunk-list/tmc-flight-bunk-list.page').then(m => m.TmcFlightBunkListPage);
const govCabins = () =>
  import('./flight-bunk-list/gp-sk-flight-bunk-list.page').then(m => m.GpSkFlightBunkListPage);

// The list of outbound flights has the URL under which these routes are mounted, such as "inner-flight". All
// other pages add one segment to that URL, such as "inner-flight/bunks" for the cabins.
const tmcListRoutes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: tmcList },
  { path: 'back', data: { isBack: true }, loadComponent: tmcList },
  { path: 'bunks', data: preloadFrom('flight'), loadComponent: tmcCabins },
  { path: 'bunks-back', data: { isBack: true }, loadComponent: tmcCabins },
  {
    path: 'fill-order',
    data: preloadFrom('bunks'),
    loadChildren: () =>
      import('../corp-booking/corp-booking.routes').then(m => m.TmcFlightFillOrderPageModule),
  },
  {
    path: 'change-order',
    loadChildren: () =>
      import('../corp-booking/corp-booking.routes').then(m => m.TmcFlightChangeOrderPageModule),
  },
];

const govListRoutes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: govList },
  { path: 'back', data: { isBack: true }, loadComponent: govList },
  { path: 'bunks', data: preloadFrom('flight'), loadComponent: govCabins },
  { path: 'bunks-back', data: { isBack: true }, loadComponent: govCabins },
  {
    path: 'fill-order',
    data: preloadFrom('bunks'),
    loadChildren: () =>
      import('../gov-booking/gov-booking.routes').then(m => m.GpSkFlightFillOrderPageModule),
  },
  {
    path: 'change-order',
    loadChildren: () =>
      import('../gov-booking/gov-booking.routes').then(m => m.GpSkFlightChangeOrderPageModule),
  },
  {
    path: 'fill-order-gp',
    data: preloadFrom('bunks'),
    loadChildren: () => import('../gov-booking/gov-booking.routes').then(m => m.GPFlightFillOrderPageModule),
  },
  {
    path: 'change-order-gp',
    loadChildren: () =>
      import('../gov-booking/gov-booking.routes').then(m => m.GPFlightChangeOrderPageModule),
  },
];

/** The flight list and the pages after it for corporate users, both for bookings and for ticket changes. */
@NgModule({ imports: [RouterModule.forChild(tmcListRoutes)] })
export class FlightListPageModule {}

/** The flight list and the pages after it for government users, both for bookings and for ticket changes. */
@NgModule({ imports: [RouterModule.forChild(govListRoutes)] })
export class GpSkFlightListModule {}
