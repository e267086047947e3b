import type { Route } from '@angular/router';

/** For every page from which somebody may want to read one of the long texts. */
export const statementRoute: Route = {
  path: 'statement',
  loadChildren: () => import('./special-statement.module').then(m => m.SpecialStatementModule),
};
