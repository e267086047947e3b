import type { Route, Routes } from '@angular/router';
import { approvalListRoute } from '@app/approval/approval-list.routes';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/**
 * The result page after the user has paid with their own money, not on the organisation's credit. A child
 * route of the booking form and of the order detail page.
 */
export const hotelPayResultRoute: Route = {
  path: 'pay-result',
  data: preloadFrom('fill-order'),
  loadChildren: () => import('./pay-result/hotel-pay-result.module').then(m => m.HotelPayResultPageModule),
};

/**
 * The result page after a credit payment, a cancellation or a refund request. A sibling route of the booking
 * form, and a child route of the order detail page.
 */
export const hotelSuccessRoute: Route = {
  path: 'success',
  data: preloadFrom('fill-order'),
  loadChildren: () =>
    import('./success/hotel-operation-success.module').then(m => m.HotelOperationSuccessPageModule),
};

/**
 * The booking pages are sibling routes, so they open each other by the last path segment, such as "employee".
 */
export const hotelBookingRoutes: Routes = [
  {
    path: 'fill-order',
    data: preloadFrom('room-list'),
    loadChildren: () => import('./fill-order/fill-order.module').then(m => m.HotelFillOrderPageModule),
  },
  {
    path: 'employee',
    loadChildren: () =>
      import('./guests/employee-picker/employee-picker.module').then(m => m.EmployeePickerPageModule),
  },
  {
    path: 'customer-editor',
    loadChildren: () =>
      import('./guests/customer-editor/customer-editor.module').then(m => m.CustomerEditorPageModule),
  },
  {
    path: 'hotel-traveller-list',
    loadChildren: () =>
      import('./guests/traveller-list/hotel-traveller-list.module').then(m => m.HotelTravellerListModule),
  },
  {
    path: 'hotel-traveller-editor',
    loadChildren: () =>
      import('./guests/traveller-editor/hotel-traveller-editor.module').then(
        m => m.HotelTravellerEditorModule,
      ),
  },
  hotelSuccessRoute,
  {
    path: 'project-list',
    loadComponent: () =>
      import('@app/people/colleagues/project-list/project-list.page').then(m => m.ProjectListPage),
  },
  {
    path: 'department-list',
    loadComponent: () =>
      import('@app/people/colleagues/department-list/department-list.page').then(m => m.DepartmentListPage),
  },
  approvalListRoute,
];
