import type { Route } from '@angular/router';

/** The route of an area that is not open yet. */
export const comingRoute = (path: string, title: string): Route => ({
  path,
  data: { title },
  loadComponent: () => import('./coming-area.component').then(m => m.ComingAreaComponent),
});
