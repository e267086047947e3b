import type {
  IntFlightOrderDetail,
  IntFlightOrderEnd,
  IntFlightOrderPassenger,
  IntFlightOrderRoute,
  IntFlightOrderSegment,
  IntFlightPassengerInsurance,
  IntFlightTicketFee,
} from '../../src/app/int-flight/order-records.ts';
import type { IntFlightEnd, IntFlightPrice } from '../../src/app/int-flight/search-records.ts';
import { chineseNameOf } from '../documents.ts';
import type { NewOrder, Order } from '../orders/orders.ts';
import type { StoredOffer, SeatStock } from './offers.ts';
import { cabins } from './timetable.ts';
import type { Cabin } from './timetable.ts';

export interface StoredSegment extends IntFlightOrderSegment {
  stock: SeatStock;
}
export interface StoredRoute extends IntFlightOrderRoute {
  segments: StoredSegment[];
}

/**
 * A passenger as the gateway stores it, with complete document and phone numbers. Responses contain masked
 * numbers, and also what the user may do with the passenger's tickets now.
 */
export interface StoredPassenger extends Omit<IntFlightOrderPassenger, 'tickets' | 'feeInfo' | 'insurances'> {
  /** The ticket prices: one entry for the outbound trip, and one for the return trip if there is one. */
  fees: IntFlightTicketFee[];
  insurances?: Pick<
    IntFlightPassengerInsurance,
    'insuranceProductCode' | 'insuranceTypeCode' | 'unitPrice' | 'insuranceCount' | 'insuranceDescription'
  >[];
}

/** The flight data of an order. */
export interface IntFlightProduct extends Pick<IntFlightOrderDetail, 'contactInfo'> {
  routes: StoredRoute[];
  isRoundTrip: boolean;
  passengers: StoredPassenger[];
  specialNotes?: string;
  /** "Build" if the travel agency's staff has booked the order. Its fare rules are then text only. */
  orderSource: 'Normal' | 'Build';
}
export type IntFlightOrder = Order<IntFlightProduct>;

/** The service fee in yuan, for each passenger and flight of a business trip. */
export const serviceFee = 20;

const endOf = ({
  date,
  time,
  cityName,
  airportCode,
  airportName,
  terminal,
}: IntFlightEnd): IntFlightOrderEnd => ({
  dateTime: `${date} ${time}`,
  cityName,
  airportCode,
  airportName,
  terminal,
});

/**
 * The outbound route, and the return route if there is one, as the order stores them. `segmentId` numbers all
 * flights of the order: if the outbound route has a change of planes, its flights are 1 and 2, and the return
 * flight is 3.
 */
export function routesOf(chosen: readonly StoredOffer[]): StoredRoute[] {
  let number = 0;
  return chosen.map(({ offer: { route }, stocks }) => ({
    penalty: route.penalty,
    segments: route.segments.map((segment, index): StoredSegment => ({
      segmentId: String(++number),
      departure: endOf(segment.departure),
      arrival: endOf(segment.arrival),
      duration: segment.duration,
      bunkName: segment.bunkName!,
      bunkCode: cabins[segment.bunkType as Cabin].bunkCode,
      airline: segment.marketingAirlineCode,
      airlineName: segment.marketingAirlineName,
      flightNo: segment.flightNo,
      planeType: segment.aircraftType?.aircraftTypeCode,
      baggage: segment.baggage,
      stock: stocks[index],
    })),
  }));
}

export const feeOf = ({ ticketFee, taxFee }: IntFlightPrice, fee: number): IntFlightTicketFee => ({
  ticketFee,
  customerReservedAmount: 0,
  addPrice: 0,
  tax: taxFee,
  serviceFee: fee,
});
const totalOf = (fee: IntFlightTicketFee): number =>
  fee.ticketFee + fee.customerReservedAmount + fee.addPrice + fee.tax + fee.serviceFee;

/**
 * The passenger's name in lists: the Chinese one, which colleagues know, although the ticket has the English
 * one.
 */
const knownName = (passenger: StoredPassenger): string => chineseNameOf(passenger) || passenger.passengerName;

/** Id of the ticket of one passenger for one flight. */
export const unitIdOf = (passengerId: string, segmentId: string): string => `${passengerId}-${segmentId}`;

/** The fields of a new order that are specific to international flights. */
export function intFlightParts(
  product: IntFlightProduct,
): Pick<NewOrder<IntFlightProduct>, 'bizType' | 'product' | 'summary' | 'units' | 'amount'> {
  const { routes, passengers } = product;
  const segments = routes.flatMap(route => route.segments);
  return {
    bizType: 'IntFlight',
    product,
    amount: passengers
      .flatMap(({ fees, insurances = [] }) => [
        ...fees.map(totalOf),
        ...insurances.map(({ unitPrice, insuranceCount }) => unitPrice * insuranceCount),
      ])
      .reduce((sum, price) => sum + price, 0),
    units: passengers.flatMap(passenger =>
      segments.map(({ segmentId }, leg) => ({
        id: unitIdOf(passenger.passengerId, segmentId),
        name: knownName(passenger),
        leg,
        state: 'Booked' as const,
      })),
    ),
    summary: {
      flight: {
        routes: segments.map(({ departure, arrival, airlineName, flightNo }) => ({
          departureCityName: departure.cityName,
          arrivalCityName: arrival.cityName,
          departureDate: `${departure.dateTime}:00`,
          arrivalDate: `${arrival.dateTime}:00`,
          airlineName,
          flightNo,
          departureAirportName: departure.airportName,
          departureTerminal: departure.terminal,
        })),
        travellers: passengers.map(passenger => ({ travellerName: knownName(passenger) })),
      },
    },
  };
}
