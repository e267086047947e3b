import type { Route, Routes } from '@angular/router';
import { approvalListRoute } from '@app/approval/approval-list.routes';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/** The outcome of a personal payment, below the fill order and below an order. */
export const hotelPayResultRoute: Route = {
  path: 'pay-result',
  data: preloadFrom('fill-order'),
  loadChildren: () => import('./pay-result/hotel-pay-result.module').then(m => m.HotelPayResultPageModule),
};

/** Stands beside the fill order and below an order. */
export const hotelSuccessRoute: Route = {
  path: 'success',
  data: preloadFrom('fill-order'),
  loadChildren: () =>
    import('./success/hotel-operation-success.module').then(m => m.HotelOperationSuccessPageModule),
};

/** A booking stands below the rooms of a hotel: its pages are siblings and reach each other by their last segment. */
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
