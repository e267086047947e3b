import type { Route } from '@angular/router';

/** The route of the long texts, for every page that links to one of them. */
export const statementRoute: Route = {
  path: 'statement',
  loadChildren: () => import('./special-statement.module').then(m => m.SpecialStatementModule),
};
