import type { Route } from '@angular/router';

/** The details of an insurance, as a child route of the page that offers it. */
export const insuranceInfoRoute = (path: string): Route => ({
  path,
  loadComponent: () => import('./insurance-info.page').then(m => m.InsuranceInfoPage),
});
