import type { Routes } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';

/** The details that a card of the itinerary opens, the same in both lines. */
export const orderDetailRoutes: Routes = [
  comingRoute('flight-detail/:orderId', '机票订单'),
  comingRoute('train-detail/:orderId', '火车票订单'),
  comingRoute('hotel-detail/:orderId', '酒店订单'),
  comingRoute('intflight-detail/:orderId', '国际机票订单'),
  comingRoute('inthotel-detail/:orderId', '国际酒店订单'),
  comingRoute('common-detail/:orderId', '订单详情'),
];
