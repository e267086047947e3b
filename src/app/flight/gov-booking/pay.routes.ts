import type { Routes } from '@angular/router';
import { payAndOutcomeRoutes } from '../booking/pay/pay-and-outcome.routes';
import { GpFlightPayVariant, GpSkFlightPayVariant } from './gov-flight-pay-variants';

/** The pay and result pages of government users for business trips. */
export const GpFlightPayRoutes: Routes = payAndOutcomeRoutes(GpFlightPayVariant);

/**
 * The pay and result pages of government users for private trips, and for every order that they open from the
 * order list.
 */
export const GpSkFlightPayRoutes: Routes = payAndOutcomeRoutes(GpSkFlightPayVariant);
