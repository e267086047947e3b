import type { Route, Routes } from '@angular/router';
import { sheetDetailRoutes } from '@app/approval/sheet-details.routes';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { PermissionGuard } from '@app/core/navigation/guards';
import { preloadNext } from '@app/core/navigation/preload-next-pages';

/** Adds a guard to the routes of a product: only users who may book the product can open its pages. */
export const permitted = (route: Route): Route => ({
  ...route,
  canActivate: [PermissionGuard],
  canActivateChild: [PermissionGuard],
});

/** Routes below the home tab that corporate and government users share. */
export const sharedRoutes: Routes = [
  {
    path: 'dev-kit',
    loadChildren: () => import('@app/dev-kit/tab-samples.routes').then(m => m.tabSamplesRoutes),
  },
  {
    path: 'dingtalk-employee-editor',
    loadChildren: () =>
      import('@app/auth/dingtalk-employee-modify/dingtalk-employee-modify.module').then(
        m => m.DingtalkEmployeeModifyModule,
      ),
  },
  ...hotelPagesRoutes,
  ...sheetDetailRoutes,
  permitted({
    path: 'train',
    data: preloadNext,
    loadChildren: () => import('@app/train/train.routes').then(m => m.TrainPageModule),
  }),
  permitted({
    path: 'hotel',
    data: preloadNext,
    loadChildren: () => import('@app/hotel/hotel.routes').then(m => m.HotelPageModule),
  }),
];
