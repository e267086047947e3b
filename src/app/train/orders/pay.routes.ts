/*
 * Declares child routes whose code is loaded only when they are opened. Payment and success ask
 * `LeaveConfirmGuard` before the user leaves them; the fee details and the notice don't. Other
 * code navigates to these paths by plain strings, for example `push('pay')` on the detail page, so
 * a renamed path must change there too.
 */
import type { Route, Routes } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';

export const trainStopsRoute: Route = {
  path: 'train-stops',
  loadChildren: () => import('../search/train-stops/train-stops.module').then(m => m.TrainStopsPageModule),
};

/** Payment with what it leads to: the same below a fill order and below an order. */
export const payRoutes: Routes = [
  {
    path: 'pay',
    canDeactivate: [LeaveConfirmGuard],
    loadComponent: () => import('./pay/train-pay-order.page').then(m => m.TrainPayOrderPage),
  },
  {
    path: 'success',
    canDeactivate: [LeaveConfirmGuard],
    loadComponent: () =>
      import('./success/train-operation-success.page').then(m => m.TrainOperationSuccessPage),
  },
  {
    path: 'train-order-fee-detail',
    loadComponent: () =>
      import('./fee-detail/train-order-fee-detail.page').then(m => m.TrainOrderFeeDetailPage),
  },
  {
    path: 'notice',
    loadChildren: () =>
      import('./notice/train-reservation-notice.module').then(m => m.TrainReservationNoticePageModule),
  },
];
