import type { Routes } from '@angular/router';

/** Samples of pages whose back buttons work only below `/tabs`. */
export const tabSamplesRoutes: Routes = [
  {
    path: 'fill-order',
    loadChildren: () => import('./colleague-samples.routes').then(m => m.colleagueSamplesRoutes),
  },
  {
    path: 'trip-cost',
    loadChildren: () => import('./approval-samples.routes').then(m => m.approvalSamplesRoutes),
  },
  {
    path: 'invoice',
    loadChildren: () => import('./invoice-samples.routes').then(m => m.invoiceSamplesRoutes),
  },
];
