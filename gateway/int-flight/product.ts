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
  /** Milliseconds of the departure, independent of the local time zone. */
  departs: number;
}
export interface StoredRoute extends IntFlightOrderRoute {
  segments: StoredSegment[];
}

/** Document and phone numbers are unmasked. Allowed actions are added when the order is read. */
export interface StoredPassenger extends Omit<IntFlightOrderPassenger, 'tickets' | 'feeInfo' | 'insurances'> {
  /** One entry for each direction. */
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
  /** "Build": booked by the agency, with fare rules as text only. */
  orderSource: 'Normal' | 'Build';
}
export type IntFlightOrder = Order<IntFlightProduct>;

/** In yuan, for each passenger and flight of a business trip. */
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

/** The booked directions. Their flights are numbered across all directions. */
export function routesOf(chosen: readonly StoredOffer[]): StoredRoute[] {
  let number = 0;
  return chosen.map(({ offer: { route }, legs, stocks }) => ({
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
      departs: legs[index].departs,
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

/** Tickets have the English name; lists show the Chinese one, which colleagues know. */
const knownName = (passenger: StoredPassenger): string => chineseNameOf(passenger) || passenger.passengerName;

/** Id of the ticket of one passenger for one flight. */
export const unitIdOf = (passengerId: string, segmentId: string): string => `${passengerId}-${segmentId}`;

/** The parts of a new order for international flights. */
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
