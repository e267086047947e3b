import type { Type } from '@angular/core';
import type { Route } from '@angular/router';
import { FlightChangeVariant } from './flight-change-variant';

/** Route of the page that confirms a change; `variant` is that of corporate or of government orders. */
export const changeOrderRoute = (variant: Type<FlightChangeVariant>): Route => ({
  path: '',
  pathMatch: 'full',
  providers: [{ provide: FlightChangeVariant, useClass: variant }],
  loadComponent: () => import('./flight-change-order.page').then(m => m.FlightChangeOrderPage),
});
