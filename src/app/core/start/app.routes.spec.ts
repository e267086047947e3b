/*
 * Pins which root routes have `loadChildren`, and in what order.
 */
import { appRoutes } from './app.routes';

it('has the root routes, each loaded on demand', () => {
  expect(appRoutes.filter(route => route.loadChildren).map(route => route.path)).toEqual([
    'tabs',
    'auth',
    'dev-kit',
  ]);
});
