/*
 * Lays out the pages for flights abroad as route modules that the router loads lazily. Three of
 * them nest: the list of a trip leads to "bunk-list", which leads to "fill", and each adds its
 * segment to the address, so the form stands at "bunk-list/fill" below the list. The order pages
 * form a tree of their own in the last module. The nested modules are named directly because they
 * live here, while the pages written out in them come through dynamic imports.
 */
import { NgModule } from '@angular/core';
import { type Route, RouterModule } from '@angular/router';
import { OrderAttempt } from '@app/booking/order-attempt';
import { OrderPlacing } from '@app/booking/order-placing.service';
import { comesNextFrom } from '@app/core/navigation/preload-next-pages';
import { voucherRoutes } from '@app/invoice/invoice.routes';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CommonFlightPlaceOrderService } from './fill-order/common-flight-place-order.service';

/**
 * Builds a route to the same result page under the path given: "pay-result" below the form and
 * "operation-result" below an order.
 */
const operationResult = (path: string): Route => ({
  path,
  loadChildren: () =>
    import('./operation-result/operation-result.module').then(m => m.OperationResultPageModule),
});

/** The fill order and every page below it. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        providers: [CommonFlightPlaceOrderService, OrderPlacing, OrderAttempt],
        // The providers above belong to this route alone, so siblings such as "passenger-editor"
        // can't inject them. Angular keeps a route's injector when its page is left, which lets
        // the order service remember an unfinished attempt when the user comes back to the form.
        loadComponent: () =>
          import('./fill-order/common-flight-fill-order.page').then(m => m.CommonFlightFillOrderPage),
      },
      customFieldRoute('custom-field', CustomDataService),
      {
        path: 'employee-list',
        loadChildren: () =>
          import('@app/people/colleagues/employee-list/employee-list.module').then(
            m => m.EmployeeListComponentModule,
          ),
      },
      {
        path: 'traveller-list',
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
            m => m.FrequentTravellerListPageModule,
          ),
      },
      ...voucherRoutes,
      {
        path: 'passenger-editor',
        children: [
          {
            path: '',
            pathMatch: 'full',
            // The parent "passenger-editor" has no component, so the editor and its pickers are
            // siblings that take turns in the same outlet. The full match lets the editor answer
            // only when nothing follows "passenger-editor"; "passenger-editor/project" goes on to
            // the picker.
            loadComponent: () =>
              import('./passenger-editor/common-passenger-editor.page').then(
                m => m.CommonPassengerEditorPage,
              ),
          },
          {
            path: 'nation-list',
            loadChildren: () =>
              import('@app/people/fields/nation-list/nation-list.module').then(
                m => m.NationListPagePageModule,
              ),
          },
          {
            path: 'project',
            // A page loaded with `loadComponent` is a standalone component. The nation list above
            // goes through `loadChildren` instead, because what it exports is a module with routes
            // of its own.
            loadComponent: () =>
              import('@app/people/colleagues/project-list/project-list.page').then(m => m.ProjectListPage),
          },
          {
            path: 'department',
            loadComponent: () =>
              import('@app/people/colleagues/department-list/department-list.page').then(
                m => m.DepartmentListPage,
              ),
          },
          {
            path: 'approval',
            loadComponent: () =>
              import('@app/approval/approval-list/approval-list.page').then(m => m.ApprovalListPage),
          },
        ],
      },
      operationResult('pay-result'),
    ]),
  ],
})
export class CommonFlightFillOrderPageModule {}

/** The cabins of an offer, with the booking below them. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./bunk-list/common-flight-bunk-list.page').then(m => m.CommonFlightBunkListPage),
      },
      { path: 'fill', loadChildren: () => CommonFlightFillOrderPageModule },
    ]),
  ],
})
export class CommonFlightBunkListModule {}

/** The list of one trip, which stands at "list/:tripIndex". */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./list/common-flight-list.page').then(m => m.CommonFlightListPage),
      },
      {
        path: 'bunk-list',
        data: comesNextFrom('list'),
        // The class is already in this bundle, so no further download is needed here. The arrow
        // function still matters: the router sets up the child module only when it loads this
        // route.
        loadChildren: () => CommonFlightBunkListModule,
      },
    ]),
  ],
})
export class FlightListModule {}

/** An order and every page that it leads to, all below its address. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        // The detail page is a sibling of the steps below, not their parent. A step such as
        // "reason" therefore replaces it on screen, although its address continues that of the
        // order.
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
