import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { tmcFlightPayRoutes } from '../corp-booking/pay.routes';
import { GpSkFlightPayRoutes } from '../gov-booking/pay.routes';
import { flightOperationRoutes, forChanges } from './operation.routes';
import { govOrderDetailVariant, tmcOrderDetailVariant } from './order-detail/order-detail-variant';
import { OrderDetailsPageComponent } from './order-detail/order-detail.page';

const recordRoutes: Routes = [
  {
    path: 'passenger-details',
    loadComponent: () =>
      import('./passenger-details/passenger-details.page').then(m => m.FlightPassengerDetailsPage),
  },
  {
    path: 'insurance-detail',
    loadComponent: () =>
      import('./insurance-detail/insurance-detail.page').then(m => m.FlightInsuranceDetailPage),
  },
];

const invoiceRoutes: Routes = [
  invoiceRoute,
  {
    path: 'distribution-detail',
    loadComponent: () =>
      import('./distribution-detail/distribution-detail.page').then(m => m.DistributionDetailPage),
  },
  {
    path: 'distribution-detail/distribution-traces-detail',
    loadComponent: () =>
      import('./distribution-detail/distribution-traces-detail.page').then(
        m => m.DistributionTracesDetailPage,
      ),
  },
];

// The route "list", which opens the flight list for a ticket change, must stand before `tmcFlightPayRoutes`.
// That array has another route "list", and the router takes the first match.
const tmcDetailRoutes: Routes = [
  ...recordRoutes,
  {
    path: 'list',
    data: forChanges,
    loadChildren: () => import('../search/search.routes').then(m => m.FlightListPageModule),
  },
  {
    path: 'fill-order',
    loadChildren: () =>
      import('../corp-booking/corp-booking.routes').then(m => m.TmcFlightFillOrderPageModule),
  },
  ...flightOperationRoutes,
  ...tmcFlightPayRoutes,
  ...invoiceRoutes,
  { path: '', pathMatch: 'full', component: OrderDetailsPageComponent },
];

const govDetailRoutes: Routes = [
  ...GpSkFlightPayRoutes,
  ...flightOperationRoutes,
  ...recordRoutes,
  {
    path: 'list',
    data: forChanges,
    loadChildren: () => import('../search/search.routes').then(m => m.GpSkFlightListModule),
  },
  {
    path: 'fill-order',
    loadChildren: () =>
      import('../gov-booking/gov-booking.routes').then(m => m.GpSkFlightFillOrderPageModule),
  },
  {
    path: 'fill-order-gp',
    loadChildren: () => import('../gov-booking/gov-booking.routes').then(m => m.GPFlightFillOrderPageModule),
  },
  ...invoiceRoutes,
  { path: '', pathMatch: 'full', component: OrderDetailsPageComponent },
];

/** The routes of the corporate order page and of all pages that open from there. */
@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', providers: [tmcOrderDetailVariant], children: tmcDetailRoutes }]),
  ],
})
export class OrderDetailPageModule {}

/** The routes of the government order page and of all pages that open from there. */
@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', providers: [govOrderDetailVariant], children: govDetailRoutes }]),
  ],
})
export class GpSkOrderDetailPageModule {}
