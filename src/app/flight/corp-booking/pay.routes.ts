import type { Routes } from '@angular/router';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { TmcFlightPayLineConfig } from '../booking/pay/flight-pay-line-config';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';

/** The routes of the pay and result pages, for every corporate page that opens them. */
export const tmcFlightPayRoutes: Routes = [
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig),
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig, 'overrun/'),
  ...hotelPagesRoutes,
];
