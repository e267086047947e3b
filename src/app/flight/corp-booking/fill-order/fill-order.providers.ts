import type { Provider } from '@angular/core';
import { fillOrderProvidersOf } from '../../booking/fill-order/fill-order.providers';
import { StaffPassengers } from '../../booking/fill-order/staff-passengers';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';
import { TmcFillOrderLine } from './tmc-fill-order-line';
import { TmcFillOrderQuestions } from './tmc-fill-order-questions';

/** What the corporate fill order shares with the pages below it. */
export const fillOrderProviders: Provider[] = [
  ...fillOrderProvidersOf({
    line: TmcFillOrderLine,
    passengers: FlightFillOrderPassengerService,
    questions: TmcFillOrderQuestions,
  }),
  FlightFillOrderOverrunService,
  { provide: StaffPassengers, useExisting: FlightFillOrderPassengerService },
];
