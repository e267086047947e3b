/*
 * Lazily loaded routes for the pay page and the pages opened around it: the result, the fee
 * details, the notice and the list of stops. Each module becomes a bundle of its own, loaded
 * through a dynamic import.
 */
import type { Route, Routes } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

export const trainStopsRoute: Route = {
  path: 'train-stops',
  loadChildren: () => import('../../search/train-stops/train-stops.module').then(m => m.TrainStopsPageModule),
};

/**
 * Routes of the pay page and the result page. They are children of both the booking form and an order's page.
 */
export const payRoutes: Routes = [
  {
    path: 'pay',
    data: preloadFrom('fill-order'),
    // The import paths are literals, because the bundler can only split off a module whose path it
    // can read at build time.
    loadChildren: () => import('./train-pay-order.module').then(m => m.TrainPayOrderPageModule),
  },
  {
    path: 'success',
    data: preloadFrom('pay'),
    loadChildren: () =>
      import('../success/train-operation-success.module').then(m => m.TrainOperationSuccessPageModule),
  },
  {
    path: 'train-order-fee-detail',
    loadChildren: () =>
      import('../../orders/fee-detail/train-order-fee-detail.module').then(
        m => m.TrainOrderFeeDetailPageModule,
      ),
  },
  {
    path: 'notice',
    loadChildren: () =>
      import('../../orders/notice/train-reservation-notice.module').then(
        m => m.TrainReservationNoticePageModule,
      ),
  },
];
