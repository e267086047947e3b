import type { Provider } from '@angular/core';
import { FillOrderLine } from '../../shared/fill-order/fill-order-line';
import { FillOrderPassengers } from '../../shared/fill-order/fill-order-passengers';
import { FlightFillOrderFeeService } from '../../shared/fill-order/flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from '../../shared/fill-order/flight-fill-order-insurance.service';
import { FlightPassengerEditService } from '../../shared/fill-order/flight-passenger-edit.service';
import { FlightPlacingService } from '../../shared/fill-order/flight-placing.service';
import { StaffPassengers } from '../../shared/fill-order/staff-passengers';
import { FlightFillOrderOverrunService } from './flight-fill-order-overrun.service';
import { FlightFillOrderPassengerService } from './flight-fill-order-passenger.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightOrderingService } from './flight-ordering.service';
import { TmcFillOrderLine } from './tmc-fill-order-line';
import { TravelTypeSwitchService } from './travel-type-switch.service';

/** What the corporate fill order shares with the pages below it. */
export const fillOrderProviders: Provider[] = [
  FlightFillOrderFeeService,
  FlightFillOrderInsuranceService,
  FlightFillOrderOverrunService,
  FlightFillOrderPassengerService,
  FlightFillOrderService,
  FlightOrderingService,
  FlightPassengerEditService,
  FlightPlacingService,
  TravelTypeSwitchService,
  { provide: FillOrderLine, useClass: TmcFillOrderLine },
  { provide: FillOrderPassengers, useExisting: FlightFillOrderPassengerService },
  { provide: StaffPassengers, useExisting: FlightFillOrderPassengerService },
];
