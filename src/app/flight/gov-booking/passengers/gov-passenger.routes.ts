import type { Route, Routes } from '@angular/router';
import { passengerRoutes } from '../../booking/passenger-editor/passenger.routes';

const bankRoute: Route = {
  path: 'bank',
  loadChildren: () => import('@app/people/fields/bank-list/bank-list.module').then(m => m.BankListPageModule),
};

/** The pages on which a government user chooses and edits the passengers of a business trip. */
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

/** The pages on which a government user edits the passengers of a private trip. */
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
