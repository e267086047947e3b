import type { Type } from '@angular/core';
import type { Routes } from '@angular/router';
import { LeaveConfirmGuard } from '@app/core/navigation/guards';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { FlightPayVariant } from './flight-pay-variant';

/**
 * The routes of the pay page and the result page. `above` is the path of the page that opens them, such as
 * "overrun/", or empty if the booking form does.
 */
export const payAndOutcomeRoutes = (variant: Type<FlightPayVariant>, above = ''): Routes => {
  const providers = [{ provide: FlightPayVariant, useClass: variant }];
  return [
    {
      path: `${above}pay`,
      data: preloadFrom('fill-order', 'fill-order-gp'),
      providers,
      canDeactivate: [LeaveConfirmGuard],
      loadComponent: () => import('./flight-pay-order.page').then(m => m.FlightPayOrderPage),
    },
    {
      path: `${above}success`,
      data: preloadFrom('pay'),
      providers,
      canDeactivate: [LeaveConfirmGuard],
      loadComponent: () => import('../success/operation-success.page').then(m => m.OperationSuccessPage),
    },
  ];
};
