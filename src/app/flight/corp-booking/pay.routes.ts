import type { Routes } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { TmcFlightPayLine } from '../booking/pay/flight-pay-line';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';

/** Payment and outcome, below every page of the corporate line that leads to them. */
export const tmcFlightPayRoutes: Routes = [
  ...payAndOutcomeRoutes(TmcFlightPayLine),
  ...payAndOutcomeRoutes(TmcFlightPayLine, 'overrun/'),
  comingRoute('list', '酒店列表'),
  comingRoute('room-list', '选择房型'),
];
