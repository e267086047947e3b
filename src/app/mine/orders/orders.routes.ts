import { NgModule } from '@angular/core';
import { RouterModule, type Route, type Routes } from '@angular/router';
import { flightDetailRoute, govFlightDetailRoute } from '@app/flight/flight.routes';

/** The orders of the other products, which open alike in both lines and in the itinerary. */
export const productDetailRoutes: Routes = [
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

const orderListRoute: Route = {
  path: '',
  pathMatch: 'full',
  loadChildren: () => import('./order-list/order-list.module').then(m => m.OrderListModule),
};

/** The order centre of the corporate line. */
@NgModule({
  imports: [RouterModule.forChild([orderListRoute, flightDetailRoute, ...productDetailRoutes])],
})
export class OrdersPageModule {}

/** The order centre of the government line. */
@NgModule({
  imports: [RouterModule.forChild([orderListRoute, govFlightDetailRoute, ...productDetailRoutes])],
})
export class GpSkOrdersPageModule {}
