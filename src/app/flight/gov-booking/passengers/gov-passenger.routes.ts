import type { Route, Routes } from '@angular/router';
import { passengerRoutes } from '../../booking/passenger-editor/passenger.routes';

const bankRoute: Route = {
  path: 'bank',
  loadChildren: () => import('@app/people/fields/bank-list/bank-list.module').then(m => m.BankListPageModule),
};

/** Beside the fill order of a unit. */
export const gpPassengerRoutes: Routes = passengerRoutes({
  children: [
    {
      path: 'budget',
      loadComponent: () =>
        import('@app/shared/ui/budget-list/budget-list.component').then(m => m.BudgetListComponent),
    },
    bankRoute,
    {
      path: '',
      pathMatch: 'full',
      loadComponent: () =>
        import('../passenger-editor/gp-flight-passenger-editor.page').then(
          m => m.GpFlightPassengerEditorPage,
        ),
    },
  ],
});

/** Beside the fill order of a private trip. */
export const gpSkPassengerRoutes: Routes = [
  {
    path: 'passenger-editor',
    children: [
      bankRoute,
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('../frequent-editor/gp-sk-frequent-editor.page').then(m => m.GpSkFrequentEditorPage),
      },
    ],
  },
];
