import type { Routes } from '@angular/router';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { TmcFlightPayLineConfig } from '../booking/pay/flight-pay-line-config';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';

/** Payment and outcome, below every page of the corporate line that leads to them. */
export const tmcFlightPayRoutes: Routes = [
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig),
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig, 'overrun/'),
  ...hotelPagesRoutes,
];
