import type { Routes } from '@angular/router';
import { hotelPagesRoutes } from '@app/booking/hotel-pages.routes';
import { TmcFlightPayVariant } from '../booking/pay/flight-pay-variant';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';

export const tmcFlightPayRoutes: Routes = [
  ...payAndOutcomeRoutes(TmcFlightPayVariant),
  // The page `overrun`, which shows policy violations, opens the pay page below its own URL.
  ...payAndOutcomeRoutes(TmcFlightPayVariant, 'overrun/'),
  // The hotel list and the room list also have URLs below those of a flight booking, such as
  // "…/fill-order/list". No page of the app opens these URLs. They stay because a link from outside the app
  // may contain them.
  ...hotelPagesRoutes,
];
