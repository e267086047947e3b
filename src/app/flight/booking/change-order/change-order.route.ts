import type { Type } from '@angular/core';
import type { Route } from '@angular/router';
import { FlightChangeLineConfig } from './flight-change-line-config';

/** Route of the page that confirms a change; `line` is the corporate or the government configuration. */
export const changeOrderRoute = (line: Type<FlightChangeLineConfig>): Route => ({
  path: '',
  pathMatch: 'full',
  providers: [{ provide: FlightChangeLineConfig, useClass: line }],
  loadComponent: () => import('./flight-change-order.page').then(m => m.FlightChangeOrderPage),
});
