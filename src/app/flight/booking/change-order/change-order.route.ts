import type { Type } from '@angular/core';
import type { Route } from '@angular/router';
import { FlightChangeLineConfig } from './flight-change-line-config';

/** The confirmation of a change in one line. */
export const changeOrderRoute = (line: Type<FlightChangeLineConfig>): Route => ({
  path: '',
  pathMatch: 'full',
  providers: [{ provide: FlightChangeLineConfig, useClass: line }],
  loadComponent: () => import('./flight-change-order.page').then(m => m.FlightChangeOrderPage),
});
