import type { Data, Routes } from '@angular/router';

/** Route data for the flight and cabin lists of a ticket change. */
export const forChanges: Data = { isChange: true };

/**
 * The pages on which the user refunds or changes tickets, or chooses seats. From there, the user also gets to
 * the pages "list" and "success". Wherever you include these routes, add routes for those two.
 */
export const flightOperationRoutes: Routes = [
  {
    path: 'select-route',
    loadComponent: () => import('./select-route/select-route.page').then(m => m.SelectRoutePageComponent),
  },
  {
    path: 'select-seat',
    loadComponent: () => import('./select-seat/select-seat.page').then(m => m.SelectSeatPage),
  },
  {
    path: 'select-passenger',
    loadComponent: () =>
      import('./select-passenger/select-passenger.page').then(m => m.SelectPassengerPageComponent),
  },
  {
    path: 'select-reason',
    loadComponent: () => import('./select-reason/select-reason.page').then(m => m.SelectReasonPageComponent),
  },
  {
    path: 'select-date',
    loadComponent: () => import('./select-date/select-date.page').then(m => m.SelectDatePage),
  },
];
