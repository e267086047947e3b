import type { Routes } from '@angular/router';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';
import { GpFlightPayLineConfig, GpSkFlightPayLineConfig } from './pay-lines';

/** The pay and result pages of government users on business. */
export const GpFlightPayRoutes: Routes = payAndOutcomeRoutes(GpFlightPayLineConfig);

/** The pay and result pages for private trips, and below all orders of government users. */
export const GpSkFlightPayRoutes: Routes = payAndOutcomeRoutes(GpSkFlightPayLineConfig);
