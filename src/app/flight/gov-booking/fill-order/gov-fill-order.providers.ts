import type { Provider } from '@angular/core';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { fillOrderProvidersOf } from '../../booking/fill-order/fill-order.providers';
import { OrganisationPassengers } from '../../booking/fill-order/organisation-passengers';
import { GpCustomDataService } from '../gp-custom-data.service';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { GpSkFlightFillOrderPassengerService } from '../passengers/gp-sk-flight-fill-order-passenger.service';
import { GpSkFrequentTravellerService } from '../passengers/gp-sk-frequent-traveller.service';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';
import { GpFillOrderVariant, GpSkFillOrderVariant } from './gov-fill-order-variants';
import { GpFillOrderChecks, GpSkFillOrderChecks } from './gov-fill-order-checks';
import { IdentityCheckService } from './identity-check.service';
import { UnusedTicketService } from './unused-ticket.service';

/**
 * Providers of a government booking form and of all pages that it opens. The form is for business trips, and
 * for private trips that replace a cancelled order.
 */
export const gpFillOrderProviders: Provider[] = [
  ...fillOrderProvidersOf({
    variant: GpFillOrderVariant,
    passengers: GpFlightFillOrderPassengerService,
    checks: GpFillOrderChecks,
  }),
  FlightFillOrderOverrunService,
  IdentityCheckService,
  UnusedTicketService,
  { provide: OrganisationPassengers, useExisting: GpFlightFillOrderPassengerService },
  { provide: CustomDataService, useClass: GpCustomDataService },
];

/** Providers of the government booking form for private trips, and of all pages that it opens. */
export const gpSkFillOrderProviders: Provider[] = [
  ...fillOrderProvidersOf({
    variant: GpSkFillOrderVariant,
    passengers: GpSkFlightFillOrderPassengerService,
    checks: GpSkFillOrderChecks,
  }),
  GpSkFrequentTravellerService,
  IdentityCheckService,
];
