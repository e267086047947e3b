import type { OrderFingerprint } from '@app/booking/order-fingerprint';
import type { FlightRouteInfo } from '../../shared/flight-records';
import type { ReplacedBooking } from '../../shared/order-records';
import type {
  FlightBookingPassenger,
  FlightBookingRequest,
  FlightPassenger,
  PassengerInsurance,
  ProtocolOfRoute,
  RepeatFlightBookingQuery,
} from '../../shared/booking-records';

/**
 * Passenger fields that the order request leaves out: only the pages use them, or `passengerName` already
 * contains them.
 */
export const unsentPassengerFields: ReadonlySet<string> = new Set([
  'departmentId',
  'departmentName',
  'employeeDocs',
  'isNotInWhiteList',
  'inValidDocMsg',
  'errorMsg',
  'passengerAgeType',
  'wasGreenChannel',
  'name',
  'surname',
  'givenname',
  'surnameCn',
  'givenNameCn',
  'surnameEn',
  'givenNameEn',
]);

/** On a business trip, `passenger.id` is the id of a colleague, so `travellerId` stays empty. */
export function bookingPassengerOf(
  passenger: FlightPassenger,
  unsentFields: ReadonlySet<string>,
  isOnBusiness: boolean,
  passengerInsurances: PassengerInsurance[],
): FlightBookingPassenger {
  const kept = Object.entries(passenger).filter(([field]) => !unsentFields.has(field));
  return {
    ...(Object.fromEntries(kept) as Omit<FlightBookingPassenger, 'travellerId' | 'passengerInsurances'>),
    travellerId: isOnBusiness ? null : (passenger.id ?? null),
    passengerInsurances,
  };
}

/** The request that checks whether the passengers already have another flight at the same time. */
export const repeatQueryOf = (
  flightRoutes: readonly FlightRouteInfo[],
  { passengers }: Pick<FlightBookingRequest, 'passengers'>,
): RepeatFlightBookingQuery => ({
  routes: flightRoutes.map(({ flightInfo: { flightNo, arrival, departure } }) => ({
    flightNo,
    arrivalCityCode: arrival.cityCode,
    arrivalDateTime: arrival.dateTime,
    departureCityCode: departure.cityCode,
    departureDateTime: departure.dateTime,
  })),
  passengers: passengers.map(({ docNo, docType, passengerName }) => ({ docNo, docType, passengerName })),
});

/**
 * Describes a booking that failed because its fare was gone. The user then chooses another flight. If it
 * connects the same cities as the trips in this record, the booking form selects the same passengers again.
 */
export const replacedBookingOf = (
  flightRoutes: readonly FlightRouteInfo[],
  { passengers }: Pick<FlightBookingRequest, 'passengers'>,
): ReplacedBooking => ({
  routes: flightRoutes.map(({ flightInfo: { flightNo, departure, arrival } }) => ({
    segments: [
      {
        flightNo,
        departureDateTime: departure.dateTime,
        departureCityName: departure.cityName ?? '',
        arrivalCityName: arrival.cityName ?? '',
      },
    ],
  })),
  passengers: passengers.map(({ passengerName, approvalNo }) => ({ passengerName, approvalNo })),
});

/**
 * The trip and the names of an order. If the response to the order is lost, the app looks for them in the
 * order list.
 */
export const fingerprintOf = (
  flightRoutes: readonly FlightRouteInfo[],
  { passengers }: Pick<FlightBookingRequest, 'passengers'>,
): OrderFingerprint => ({
  trip: {
    flight: {
      routes: flightRoutes.map(({ flightInfo: { flightNo, departure } }) => ({
        flightNo,
        departureDate: departure.dateTime,
      })),
    },
  },
  people: passengers.map(({ passengerName }) => [passengerName]),
});

/**
 * Some fares are special prices that the user's organisation has agreed with an airline. Returns the
 * agreement for each chosen flight with such a fare.
 */
export const protocolsOf = (flightRoutes: readonly FlightRouteInfo[]): ProtocolOfRoute[] =>
  flightRoutes.flatMap(({ bunk, flightInfo }) => {
    const protocolCode = bunk.adultPrice?.protocolCode;
    return protocolCode ? [{ airlineCode: flightInfo.airline, protocolCode }] : [];
  });
