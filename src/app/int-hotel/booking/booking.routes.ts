/*
 * Defines the pages that can open from the booking form of an international hotel. The form itself
 * sits at the empty path and the others are its siblings: choosing a department, project or guest,
 * editing a guest, approvals, payment result, invoice and custom fields. Each page written out
 * here is imported only when the router asks for it. The payment result route comes from a
 * function, so that another parent page can mount the same page under its own path.
 */
import { NgModule } from '@angular/core';
import { type Route, RouterModule } from '@angular/router';
import { approvalListRoute } from '@app/approval/approval-list.routes';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { PlaceOrderService } from '@app/booking/place-order.service';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';

/**
 * The result page of a payment or refund request. A child route of the booking form and of the order detail
 * page.
 */
export const intHotelPayResultRoute = (path: string): Route => ({
  path,
  data: preloadFrom('fill-order'),
  canDeactivate: [LeaveConfirmGuard],
  // The import stands inside a function, so the code of the page isn't loaded along with this
  // route table.
  loadComponent: () => import('./pay-result/int-hotel-pay-result.page').then(m => m.IntHotelPayResultPage),
});

/** The booking form and its child pages. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        providers: [PlaceOrderService, OrderSubmitLock],
        // The two providers above belong to this route alone, so the sibling pages don't get these
        // instances.
        loadComponent: () =>
          import('./fill-order/int-hotel-fill-order.page').then(m => m.IntHotelFillOrderPage),
      },
      {
        path: 'department-list',
        loadComponent: () =>
          import('@app/people/colleagues/department-list/department-list.page').then(
            m => m.DepartmentListPage,
          ),
      },
      {
        path: 'project-list',
        loadComponent: () =>
          import('@app/people/colleagues/project-list/project-list.page').then(m => m.ProjectListPage),
      },
      approvalListRoute,
      intHotelPayResultRoute('pay-result'),
      {
        path: 'int-hotel-employee-picker',
        // The picker hands the chosen colleague over through IntHotelEmployeeService, not through
        // the URL.
        loadComponent: () =>
          import('./employee-picker/int-hotel-employee-picker.page').then(m => m.IntHotelEmployeePickerPage),
      },
      {
        path: 'int-hotel-employee-editor',
        // With the query parameter mode=add this page creates a colleague; otherwise it edits the
        // guest held by IntHotelEmployeeService.
        loadComponent: () =>
          import('./employee-editor/int-hotel-employee-editor.page').then(m => m.IntHotelEmployeeEditorPage),
      },
      {
        path: 'frequent-travellers',
        // Uses loadChildren because the target is a module that brings its own routes.
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
            m => m.FrequentTravellerListPageModule,
          ),
      },
      invoiceRoute,
      customFieldRoute('customize-field', CustomizeFieldDataService),
    ]),
  ],
})
export class IntHotelFillOrderPageModule {}
