import type { Provider, Type } from '@angular/core';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { FillOrderLineConfig } from './fill-order-line-config';
import { FillOrderPassengers } from './fill-order-passengers';
import { FillOrderChecks } from './fill-order-checks';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightSubmitService } from './flight-submit.service';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { FlightPlaceOrderService } from './flight-place-order.service';
import { BookingConflictService } from './booking-conflict.service';
import { TravelTypeSwitchService } from './travel-type-switch.service';

interface LineParts {
  line: Type<FillOrderLineConfig>;
  passengers: Type<FillOrderPassengers>;
  questions: Type<FillOrderChecks>;
}

/** Providers of a booking form, and of all pages that it opens. */
export const fillOrderProvidersOf = ({ line, passengers, questions }: LineParts): Provider[] => [
  FlightFillOrderFeeService,
  FlightFillOrderInsuranceService,
  FlightFillOrderService,
  FlightSubmitService,
  FlightPassengerEditService,
  FlightPlaceOrderService,
  OrderSubmitLock,
  BookingConflictService,
  TravelTypeSwitchService,
  passengers,
  { provide: FillOrderLineConfig, useClass: line },
  { provide: FillOrderPassengers, useExisting: passengers },
  { provide: FillOrderChecks, useClass: questions },
];
