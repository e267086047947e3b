/*
 * Maps the URLs below the international booking form to pages whose code is fetched through
 * `import()`, on demand. The form sits at the empty path, and the pages that it opens are its
 * siblings, not its children. They hand their results back through services of the root injector,
 * such as `CommonFlightSelectService` for chosen colleagues, and not through the route.
 */
import { NgModule } from '@angular/core';
import { type Route, RouterModule } from '@angular/router';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { PlaceOrderService } from '@app/booking/place-order.service';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { voucherRoutes } from '@app/invoice/invoice.routes';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CommonFlightPlaceOrderService } from './fill-order/common-flight-place-order.service';

/**
 * Returns the route of the payment result page. The booking form and the order's detail page each have this
 * page at their own `path`.
 */
export const operationResult = (path: string): Route => ({
  path,
  data: preloadFrom('fill'),
  loadChildren: () =>
    import('./operation-result/operation-result.module').then(m => m.OperationResultPageModule),
});

/** Routes of the booking form for international flights and of every page that it opens. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        providers: [CommonFlightPlaceOrderService, PlaceOrderService, OrderSubmitLock],
        // The providers above belong to an injector of this one route. The sibling routes below
        // don't share these instances, so state that another page needs must live in a root
        // service.
        loadComponent: () =>
          import('./fill-order/common-flight-fill-order.page').then(m => m.CommonFlightFillOrderPage),
      },
      customFieldRoute('custom-field', CustomDataService),
      {
        path: 'employee-list',
        // `loadChildren` expects a module that brings its own child routes, while `loadComponent`
        // takes a single standalone component. The two can't be swapped without changing the
        // loaded page too.
        loadChildren: () =>
          import('./employee-list/employee-list.module').then(m => m.EmployeeListComponentModule),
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
            // `passenger-editor` has no component of its own, so the editor and the pages beside
            // it are drawn in the same outlet. `pathMatch: 'full'` limits this entry to the bare
            // `passenger-editor`; a URL such as `passenger-editor/project` goes to its own entry.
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
