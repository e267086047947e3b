import type { Type } from '@angular/core';
import type { Routes } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { comesNextFrom } from '@app/core/navigation/preload-next-pages';
import { FlightPayLine } from './flight-pay-line';

/** The pay page and the outcome page of a line; `above` is a segment that stands before both. */
export const payAndOutcomeRoutes = (line: Type<FlightPayLine>, above = ''): Routes => {
  const providers = [{ provide: FlightPayLine, useClass: line }];
  return [
    {
      path: `${above}pay`,
      data: comesNextFrom('fill-order', 'fill-order-gp'),
      providers,
      canDeactivate: [LeaveConfirmGuard],
      loadComponent: () => import('./flight-pay-order.page').then(m => m.FlightPayOrderPage),
    },
    {
      path: `${above}success`,
      data: comesNextFrom('pay'),
      providers,
      canDeactivate: [LeaveConfirmGuard],
      loadComponent: () => import('../success/operation-success.page').then(m => m.OperationSuccessPage),
    },
  ];
};
