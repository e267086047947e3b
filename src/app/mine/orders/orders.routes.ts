import { NgModule } from '@angular/core';
import { RouterModule, type Route, type Routes } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { flightDetailRoute, govFlightDetailRoute } from '@app/flight/flight.routes';

const productDetailRoutes: Routes = [
  {
    path: 'train-detail/:orderId',
    loadChildren: () => import('@app/train/train.routes').then(m => m.TrainOrderDetailPageModule),
  },
  {
    path: 'hotel-detail/:orderId',
    loadChildren: () => import('@app/hotel/orders/orders.routes').then(m => m.HotelOrderDetailPageModule),
  },
  {
    path: 'intflight-detail/:orderId',
    loadChildren: () =>
      import('@app/int-flight/orders/orders.routes').then(m => m.IntFlightOrderDetailPageModule),
  },
  {
    path: 'inthotel-detail/:orderId',
    loadChildren: () =>
      import('@app/int-hotel/orders/orders.routes').then(m => m.IntHotelOrderDetailPageModule),
  },
  {
    path: 'common-detail/:orderId',
    loadChildren: () =>
      import('./common-order/common-order-detail.module').then(m => m.CommonOrderDetailModule),
  },
];

/**
 * The detail pages for orders of all products, as child routes of the lists that open them. Only the page of
 * a flight order differs between corporate and government users.
 */
export const orderPageRoutes = (ofFlight: Route): Routes =>
  [ofFlight, ...productDetailRoutes].map(route => ({
    ...route,
    data: preloadFrom('orders', 'tmc-orders', 'gp-sk-orders', 'tmc-route', 'gp-sk-route'),
  }));

const orderListRoute: Route = {
  path: '',
  pathMatch: 'full',
  loadChildren: () => import('./order-list/order-list.module').then(m => m.OrderListModule),
};

/** The order list of corporate users. */
@NgModule({
  imports: [RouterModule.forChild([orderListRoute, ...orderPageRoutes(flightDetailRoute)])],
})
export class OrdersPageModule {}

/** The order list of government users. */
@NgModule({
  imports: [RouterModule.forChild([orderListRoute, ...orderPageRoutes(govFlightDetailRoute)])],
})
export class GpSkOrdersPageModule {}
