import type { Route } from '@angular/router';

/** The route of the legal texts. Included in the routes of each area whose pages link to them. */
export const statementRoute: Route = {
  path: 'statement',
  loadChildren: () => import('./special-statement.module').then(m => m.SpecialStatementModule),
};
