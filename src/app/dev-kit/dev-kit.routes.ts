/*
 * Ties child paths to sample pages that are loaded through dynamic imports. Ten entries load one
 * component each, two load a nested set of routes, and three redirect to absolute addresses below
 * `/tabs/tmc/dev-kit`. The router tries the entries from top to bottom and settles on the first
 * that uses up the whole address, so the empty path at the top does not swallow the others.
 */
import { Routes } from '@angular/router';

/** Widgets on plain pages, for developers and the browser tests. No page of the app links here. */
export const devKitRoutes: Routes = [
  { path: '', loadComponent: () => import('./dev-kit.page').then(m => m.DevKitPage) },
  {
    path: 'overlays',
    title: '提示与弹窗',
    loadComponent: () => import('./overlay-samples.page').then(m => m.OverlaySamplesPage),
  },
  {
    path: 'widgets',
    title: '小部件',
    loadComponent: () => import('./widget-samples.page').then(m => m.WidgetSamplesPage),
  },
  {
    path: 'forms',
    title: '表单',
    loadComponent: () => import('./form-samples.page').then(m => m.FormSamplesPage),
  },
  {
    path: 'lists',
    title: '列表与筛选',
    loadComponent: () => import('./list-samples.page').then(m => m.ListSamplesPage),
  },
  {
    path: 'windows',
    title: '弹窗与日历',
    loadComponent: () => import('./window-samples.page').then(m => m.WindowSamplesPage),
  },
  {
    path: 'windows/photo-preview',
    // The `windows` entry above matches the first segment of this address but has no children to
    // take `photo-preview`, so the router gives it up and goes on to this one. What follows the
    // two segments is matched by the module's own routes.
    loadChildren: () =>
      import('@app/shared/ui/photo-preview/photo-preview.module').then(m => m.PhotoPreviewPageModule),
  },
  {
    path: 'pickers',
    title: '城市与费用',
    loadComponent: () => import('./picker-samples.page').then(m => m.PickerSamplesPage),
  },
  {
    path: 'budget',
    title: '付款单位',
    loadComponent: () =>
      import('@app/shared/ui/budget-list/budget-list.component').then(m => m.BudgetListComponent),
  },
  {
    path: 'booking',
    title: '预订组件',
    loadComponent: () => import('./booking-samples.page').then(m => m.BookingSamplesPage),
  },
  {
    path: 'flights',
    title: '机票组件',
    loadComponent: () => import('./flight-samples.page').then(m => m.FlightSamplesPage),
  },
  // The back buttons of the next three samples work only below `/tabs`.
  { path: 'people', title: '人员、部门与项目', redirectTo: '/tabs/tmc/dev-kit/fill-order' },
  { path: 'trip-cost', title: '费用归属与审批', redirectTo: '/tabs/tmc/dev-kit/trip-cost/editor' },
  { path: 'invoice', title: '发票', redirectTo: '/tabs/tmc/dev-kit/invoice' },
  {
    path: 'address',
    title: '地址与证件',
    loadChildren: () => import('./address-samples.routes').then(m => m.addressSamplesRoutes),
  },
];
