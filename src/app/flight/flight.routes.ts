import { NgModule } from '@angular/core';
import { RouterModule, type Route, type Routes } from '@angular/router';
import { comesNextFrom } from '@app/core/navigation/preload-next-pages';
import { LoginGuard } from '@app/core/navigation/guards';
import { GpSkFlightPayRoutes } from './gov-booking/pay.routes';
import { flightOperationRoutes, forChanges } from './orders/operation.routes';
import { govFlightLine, tmcFlightLine } from './shared/flight-line';

/** An order of the corporate line, mounted by the order centre and the itinerary. */
export const flightDetailRoute: Route = {
  path: 'flight-detail/:orderId',
  providers: [tmcFlightLine],
  loadChildren: () => import('./orders/orders.routes').then(m => m.OrderDetailPageModule),
};

/** An order of the government line. */
export const govFlightDetailRoute: Route = {
  path: 'flight-detail/:orderId',
  providers: [govFlightLine],
  loadChildren: () => import('./orders/orders.routes').then(m => m.GpSkOrderDetailPageModule),
};

const govFlightRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./search/gp-sk-flight/flight.page').then(m => m.FlightPage),
  },
  {
    path: 'list',
    data: comesNextFrom('flight'),
    canActivate: [LoginGuard],
    loadChildren: () => import('./search/search.routes').then(m => m.GpSkFlightListModule),
  },
  {
    path: 'orders',
    canActivate: [LoginGuard],
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('@app/mine/orders/operation-list/operation-list.page').then(m => m.FlightOperationListPage),
      },
      ...GpSkFlightPayRoutes,
      ...flightOperationRoutes,
      {
        path: 'list',
        data: forChanges,
        loadChildren: () => import('./search/search.routes').then(m => m.GpSkFlightListModule),
      },
      govFlightDetailRoute,
    ],
  },
  {
    path: 'airports',
    data: { ...comesNextFrom('flight'), domesticOnly: true },
    loadChildren: () => import('./search/airports/airports.module').then(m => m.AirportsPageModule),
  },
  {
    path: 'guide',
    loadChildren: () => import('./search/business-guide/business-guide.routes').then(m => m.guideRoutes),
  },
];

/** "机票" of the corporate home. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        providers: [tmcFlightLine],
        children: [
          {
            path: 'inner-flight',
            data: comesNextFrom('flight'),
            loadChildren: () => import('./search/search.routes').then(m => m.FlightListPageModule),
          },
          {
            path: '',
            loadChildren: () => import('./search/search.routes').then(m => m.FlightHomeModule),
          },
        ],
      },
    ]),
  ],
})
export class FlightPageModule {}

/** "机票" of the government home. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', providers: [govFlightLine], children: govFlightRoutes }])],
})
export class GpSkFlightPageModule {}
