import { NgModule } from '@angular/core';
import { RouterModule, type Route, type Routes } from '@angular/router';
import { approvalListRoute, approvalPassengersRoute } from '@app/approval/approval-list.routes';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';

/** The outcome of a personal payment, below the fill order and below an order. */
export const hotelPayResultRoute: Route = {
  path: 'pay-result',
  loadComponent: () => import('./orders/pay-result/hotel-pay-result.page').then(m => m.HotelPayResultPage),
};

/** Stands beside the fill order and below an order. */
export const hotelSuccessRoute: Route = {
  path: 'success',
  loadComponent: () =>
    import('./orders/success/hotel-operation-success.page').then(m => m.HotelOperationSuccessPage),
};

/** The fill order and the pages below it. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./fill-order/hotel-fill-order.page').then(m => m.HotelFillOrderPage),
      },
      customFieldRoute('customize-field', CustomizeFieldDataService),
      {
        path: 'frequent-traveller-list',
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
            m => m.FrequentTravellerListPageModule,
          ),
      },
      hotelPayResultRoute,
      approvalPassengersRoute,
      invoiceRoute,
    ]),
  ],
})
export class HotelFillOrderPageModule {}

/** A booking stands below the rooms of a hotel: its pages are siblings and reach each other by their last segment. */
export const hotelBookingRoutes: Routes = [
  { path: 'fill-order', loadChildren: () => HotelFillOrderPageModule },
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
