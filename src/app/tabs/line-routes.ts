/*
 * Collects the lazily loaded routes that both kinds of home tabs share. `permitted` returns a copy
 * of a route with `PermissionGuard` on it and its children, replacing guards of the same kinds
 * that the route had. The hotel page and sheet detail routes are spread in as they are, without
 * that wrapper.
 */
import type { Route, Routes } from '@angular/router';
import { sheetDetailRoutes } from '@app/approval/sheet-details.routes';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { PermissionGuard } from '@app/core/navigation/guards';
import { preloadNext } from '@app/core/navigation/preload-next-pages';

/** Only users with permission can open the product and the pages below it. */
export const permitted = (route: Route): Route => ({
  ...route,
  canActivate: [PermissionGuard],
  canActivateChild: [PermissionGuard],
});

/** Routes below the home tabs of both corporate and government users. */
export const sharedLineRoutes: Routes = [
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
    // `canActivate` runs after the route has been matched, so this chunk loads before the guard
    // decides.
    loadChildren: () => import('@app/train/train.routes').then(m => m.TrainPageModule),
  }),
  permitted({
    path: 'hotel',
    data: preloadNext,
    loadChildren: () => import('@app/hotel/hotel.routes').then(m => m.HotelPageModule),
  }),
];
