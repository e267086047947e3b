import type { Routes } from '@angular/router';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { TmcFlightPayLineConfig } from '../booking/pay/flight-pay-line-config';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';

/**
 * The pay page and the result page of corporate orders. The page `overrun`, which shows policy violations,
 * opens them below its own URL. No page of the app opens the URLs of `hotelPagesRoutes`, but a link may.
 */
export const tmcFlightPayRoutes: Routes = [
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig),
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig, 'overrun/'),
  ...hotelPagesRoutes,
];
