import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { tmcFlightPayRoutes } from '../booking/pay.routes';
import { GpSkFlightPayRoutes } from '../gov-booking/pay.routes';
import { flightOperationRoutes } from './operation.routes';

const invoiceRoutes: Routes = [
  comingRoute('invoice', '发票'),
  comingRoute('distribution-detail', '配送详情'),
  comingRoute('distribution-detail/distribution-traces-detail', '物流详情'),
];

// The flight list of a change stands before the hotel list of the pay routes.
const tmcDetailRoutes: Routes = [
  comingRoute('passenger-details', '乘机人详情'),
  comingRoute('insurance-detail', '保险详情'),
  {
    path: 'list',
    loadChildren: () => import('../search/search.routes').then(m => m.FlightListPageModule),
  },
  {
    path: 'fill-order',
    loadChildren: () => import('../booking/booking.routes').then(m => m.TmcFlightFillOrderPageModule),
  },
  ...flightOperationRoutes,
  ...tmcFlightPayRoutes,
  ...invoiceRoutes,
  { ...comingRoute('', '机票订单'), pathMatch: 'full' },
];

const gpSkDetailRoutes: Routes = [
  ...GpSkFlightPayRoutes,
  ...flightOperationRoutes,
  comingRoute('passenger-details', '乘机人详情'),
  comingRoute('insurance-detail', '保险详情'),
  {
    path: 'list',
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
  { ...comingRoute('', '机票订单'), pathMatch: 'full' },
];

/** A corporate order and every page that it leads to, all below its address. */
@NgModule({ imports: [RouterModule.forChild(tmcDetailRoutes)] })
export class OrderDetailPageModule {}

/** The same for government users. */
@NgModule({ imports: [RouterModule.forChild(gpSkDetailRoutes)] })
export class GpSkOrderDetailPageModule {}
