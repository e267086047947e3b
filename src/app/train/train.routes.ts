import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { payRoutes, trainStopsRoute } from './booking/pay/pay-and-outcome.routes';

/** Routes of the pages that new bookings and ticket changes share. Both modules below use them. */
const searchRoutes: Routes = [
  {
    path: 'stations',
    data: preloadFrom('train'),
    loadChildren: () => import('./search/stations/stations.module').then(m => m.StationsPageModule),
  },
  {
    path: 'train-list',
    data: preloadFrom('train'),
    loadChildren: () => import('./search/train-list/train-list.module').then(m => m.TrainListPageModule),
  },
  {
    path: 'train-seat',
    data: preloadFrom('train'),
    loadChildren: () => import('./search/train-seat/train-seat.module').then(m => m.TrainSeatPageModule),
  },
  trainStopsRoute,
  {
    path: 'fill-order',
    data: preloadFrom('train-seat'),
    loadChildren: () => import('./booking/booking.routes').then(m => m.TrainFillOrderPageModule),
  },
];

/**
 * Routes of the train home page, which the button "火车票" on the app's home page opens, and of the pages for
 * the search.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      ...searchRoutes,
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./search/train-home/train-home.page').then(m => m.TrainHomePage),
      },
    ]),
  ],
})
export class TrainPageModule {}

/**
 * Routes of an order's detail page and of the pages that it opens. The train search is among them for ticket
 * changes, which users can't start: see `TrainTicketChangeService`.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      ...searchRoutes,
      ...payRoutes,
      {
        path: 'operation',
        loadChildren: () =>
          import('./orders/refund/train-order-operation.module').then(m => m.TrainOrderOperationPageModule),
      },
      {
        path: 'insurance',
        loadChildren: () =>
          import('./orders/insurance/train-order-insurance.module').then(
            m => m.TrainOrderInsurancePageModule,
          ),
      },
      {
        path: 'passenger',
        loadChildren: () =>
          import('./orders/passenger/train-order-passenger.module').then(
            m => m.TrainOrderPassengerPageModule,
          ),
      },
      invoiceRoute,
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./orders/order-detail/train-order-detail.page').then(m => m.TrainOrderDetailPage),
      },
    ]),
  ],
})
export class TrainOrderDetailPageModule {}
