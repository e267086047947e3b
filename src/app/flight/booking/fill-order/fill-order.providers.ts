/*
 * Builds the providers of one booking form from three classes that depend on the kind of user. The
 * services that both kinds share are listed as they are. The three classes are bound to abstract
 * classes, so shared code injects those and needn't know the kind of user.
 */
import type { Provider, Type } from '@angular/core';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { FillOrderVariant } from './fill-order-variant';
import { FillOrderPassengers } from './fill-order-passengers';
import { FillOrderChecks } from './fill-order-checks';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightSubmitService } from './flight-submit.service';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { FlightPlaceOrderService } from './flight-place-order.service';
import { BookingConflictService } from './booking-conflict.service';
import { BookingRefusalService } from './booking-refusal.service';
import { TravelTypeSwitchService } from './travel-type-switch.service';

/** The parts of a booking form that differ between corporate and government users. */
interface FillOrderParts {
  variant: Type<FillOrderVariant>;
  /**
   * Registered under its own class and, with `useExisting`, under `FillOrderPassengers`. Both give
   * the same instance; `useClass` would create a second one, with a selection of its own.
   */
  passengers: Type<FillOrderPassengers>;
  /**
   * Like `variant`, this is registered here only under its abstract class.
   */
  checks: Type<FillOrderChecks>;
}

/** Providers of a booking form, and of all pages that it opens. */
export const fillOrderProvidersOf = ({ variant, passengers, checks }: FillOrderParts): Provider[] => [
  FlightFillOrderFeeService,
  FlightFillOrderInsuranceService,
  FlightFillOrderService,
  FlightSubmitService,
  FlightPassengerEditService,
  FlightPlaceOrderService,
  OrderSubmitLock,
  BookingConflictService,
  BookingRefusalService,
  TravelTypeSwitchService,
  passengers,
  { provide: FillOrderVariant, useClass: variant },
  { provide: FillOrderPassengers, useExisting: passengers },
  { provide: FillOrderChecks, useClass: checks },
];
