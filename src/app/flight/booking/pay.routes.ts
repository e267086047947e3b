import type { Routes } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';

/** Payment and outcome, below every page of the corporate line that leads to them. */
export const tmcFlightPayRoutes: Routes = [
  comingRoute('pay', '支付订单'),
  comingRoute('overrun/pay', '支付订单'),
  comingRoute('overrun/success', '操作结果'),
  comingRoute('success', '操作结果'),
  comingRoute('list', '酒店列表'),
  comingRoute('room-list', '选择房型'),
];

/** The same for government users on business. */
export const GpFlightPayRoutes: Routes = [comingRoute('pay', '支付订单'), comingRoute('success', '操作结果')];

/** The same for government users on private trips, and below all orders of government users. */
export const GpSkFlightPayRoutes: Routes = [
  comingRoute('pay', '支付订单'),
  comingRoute('success', '操作结果'),
];
