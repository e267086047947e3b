import type { Routes } from '@angular/router';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { TmcFlightPayLineConfig } from '../booking/pay/flight-pay-line-config';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';

export const tmcFlightPayRoutes: Routes = [
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig),
  // The page `overrun`, which shows policy violations, opens the pay page below its own URL.
  ...payAndOutcomeRoutes(TmcFlightPayLineConfig, 'overrun/'),
  // Below a flight booking, the URLs "…/list" and "…/room-list" open hotel pages. The app itself opens these
  // pages at other URLs, but a link from outside may use these.
  ...hotelPagesRoutes,
];
