import type { Route, Routes } from '@angular/router';
import { approvalListRoute } from '@app/approval/approval-list.routes';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';

/** The outcome of a personal payment, below the fill order and below an order. */
export const hotelPayResultRoute: Route = {
  path: 'pay-result',
  canDeactivate: [LeaveConfirmGuard],
  loadComponent: () => import('./orders/pay-result/hotel-pay-result.page').then(m => m.HotelPayResultPage),
};

/** Stands beside the fill order and below an order. */
export const hotelSuccessRoute: Route = {
  path: 'success',
  canDeactivate: [LeaveConfirmGuard],
  loadComponent: () =>
    import('./orders/success/hotel-operation-success.page').then(m => m.HotelOperationSuccessPage),
};

/** A booking stands below the rooms of a hotel: its pages are siblings and reach each other by their last segment. */
export const hotelBookingRoutes: Routes = [
  {
    path: 'fill-order',
    loadChildren: () => import('./fill-order/fill-order.module').then(m => m.HotelFillOrderPageModule),
  },
  {
    path: 'employee',
    loadComponent: () =>
      import('./guests/employee-picker/employee-picker.page').then(m => m.EmployeePickerPage),
  },
  {
    path: 'customer-editor',
    loadComponent: () =>
      import('./guests/customer-editor/customer-editor.page').then(m => m.CustomerEditorPage),
  },
  {
    path: 'hotel-traveller-list',
    loadComponent: () =>
      import('./guests/traveller-list/hotel-traveller-list.page').then(m => m.HotelTravellerListPage),
  },
  {
    path: 'hotel-traveller-editor',
    loadComponent: () =>
      import('./guests/traveller-editor/hotel-traveller-editor.page').then(m => m.HotelTravellerEditorPage),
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
