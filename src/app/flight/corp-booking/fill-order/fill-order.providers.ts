import type { Provider } from '@angular/core';
import { fillOrderProvidersOf } from '../../booking/fill-order/fill-order.providers';
import { OrganisationPassengers } from '../../booking/fill-order/organisation-passengers';
import { FlightOverrunCheckService } from './flight-overrun-check.service';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';
import { TmcFillOrderVariant } from './tmc-fill-order-variant';
import { TmcFillOrderChecks } from './tmc-fill-order-checks';

/** Providers of the corporate booking form, and of all pages that it opens. */
export const fillOrderProviders: Provider[] = [
  ...fillOrderProvidersOf({
    variant: TmcFillOrderVariant,
    passengers: FlightFillOrderPassengerService,
    checks: TmcFillOrderChecks,
  }),
  FlightOverrunCheckService,
  { provide: OrganisationPassengers, useExisting: FlightFillOrderPassengerService },
];
