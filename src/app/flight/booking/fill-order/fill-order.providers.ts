import type { Provider, Type } from '@angular/core';
import { OrderAttempt } from '@app/booking/order-attempt';
import { FillOrderLine } from './fill-order-line';
import { FillOrderPassengers } from './fill-order-passengers';
import { FillOrderQuestions } from './fill-order-questions';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightFillOrderService } from './flight-fill-order.service';
import { FlightOrderingService } from './flight-ordering.service';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { FlightPlacingService } from './flight-placing.service';
import { OtherBookingsService } from './other-bookings.service';
import { TravelTypeSwitchService } from './travel-type-switch.service';

interface LineParts {
  line: Type<FillOrderLine>;
  passengers: Type<FillOrderPassengers>;
  questions: Type<FillOrderQuestions>;
}

/** What the fill order of a line shares with the pages below it. */
export const fillOrderProvidersOf = ({ line, passengers, questions }: LineParts): Provider[] => [
  FlightFillOrderFeeService,
  FlightFillOrderInsuranceService,
  FlightFillOrderService,
  FlightOrderingService,
  FlightPassengerEditService,
  FlightPlacingService,
  OrderAttempt,
  OtherBookingsService,
  TravelTypeSwitchService,
  passengers,
  { provide: FillOrderLine, useClass: line },
  { provide: FillOrderPassengers, useExisting: passengers },
  { provide: FillOrderQuestions, useClass: questions },
];
