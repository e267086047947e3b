/*
 * Maps the URLs below an order to its pages. Apart from the result route, which a helper shared
 * with the booking routes builds, every entry imports its code only when the router first needs
 * it. The detail page loads as a component, while the other entries load modules whose own child
 * routes complete the path.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { operationResult } from '../booking/booking.routes';

/** Routes of an order's detail page and of every page that it opens. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        // With `pathMatch: 'full'` this entry matches only when nothing of the URL is left, so
        // "reason" or "segment" goes to its own entry.
        loadComponent: () =>
          import('./order-detail/int-flight-order-detail.page').then(m => m.IntFlightOrderDetailPage),
      },
      {
        path: 'reason',
        loadChildren: () =>
          import('./after-sales/select-reason/int-flight-select-reason.module').then(
            m => m.IntFlightRefundReasonPageModule,
          ),
      },
      {
        path: 'passenger',
        loadChildren: () =>
          import('./after-sales/select-passenger/int-flight-select-passenger.module').then(
            m => m.IntFlightSelectPassengerPageModule,
          ),
      },
      {
        path: 'segment',
        loadChildren: () =>
          import('./after-sales/select-segment/int-flight-select-segment.module').then(
            m => m.IntFlightSelectSegmentPageModule,
          ),
      },
      {
        path: 'operation',
        loadChildren: () =>
          import('./after-sales/operation/int-flight-operation.module').then(
            m => m.IntFlightOperationPageModule,
          ),
      },
      operationResult('operation-result'),
      {
        path: 'int-passenger-details',
        // The loaded module has a single route with an empty path, so "int-passenger-details"
        // alone already shows the page.
        loadChildren: () =>
          import('./passenger-details/int-passenger-details.module').then(
            m => m.IntPassengerDetailsPageModule,
          ),
      },
      {
        path: 'int-insurance-detail',
        loadChildren: () =>
          import('./insurance-detail/int-insurance-detail.module').then(m => m.IntInsuranceDetailPageModule),
      },
    ]),
  ],
})
export class IntFlightOrderDetailPageModule {}
