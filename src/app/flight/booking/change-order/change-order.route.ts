import type { Type } from '@angular/core';
import type { Route } from '@angular/router';
import { FlightChangeLine } from './flight-change-line';

/** The confirmation of a change in one line. */
export const changeOrderRoute = (line: Type<FlightChangeLine>): Route => ({
  path: '',
  pathMatch: 'full',
  providers: [{ provide: FlightChangeLine, useClass: line }],
  loadComponent: () => import('./flight-change-order.page').then(m => m.FlightChangeOrderPage),
});
