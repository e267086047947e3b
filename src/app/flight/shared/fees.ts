import { centsOf } from '@app/shared/format/money';
import type { FlightBunkFares } from './booking-records';
import type { BunkPrice, FlightBunkKey, FlightRouteInfo, FlightTax } from './flight-records';

/**
 * Returns what one passenger pays for the chosen flights: fares and taxes. The caller adds the numbers of
 * passengers, and the fares of children and infants.
 */
export function faresOf(flightRoutes: readonly FlightRouteInfo[]): FlightBunkFares {
  const tax = (kind: 'childTax' | 'infantTax') =>
    flightRoutes.map(({ flightInfo }) => (isTaxed(flightInfo.adultTax) ? flightInfo[kind] : undefined));
  return {
    adult: flightRoutes.map(route => route.bunk.adultPrice ?? { factBunkPrice: 0 }),
    child: [],
    infant: [],
    adultTax: flightRoutes.map(adultTaxOf),
    childTax: tax('childTax'),
    infantTax: tax('infantTax'),
    adultCount: 0,
    childCount: 0,
    infantCount: 0,
  };
}

export const isTaxed = (tax: Partial<FlightTax> | null | undefined): tax is FlightTax =>
  !!(tax?.airportFee || tax?.oilFee);
const taxIn = ({ airportFee = 0, oilFee = 0 }: Partial<FlightTax> = {}): FlightTax => ({
  airportFee,
  oilFee,
});

/**
 * Returns the taxes of an adult: those in the flight's record or, if it has none, those in the cabin's
 * record.
 */
export const adultTaxOf = ({ flightInfo: { adultTax }, bunk }: FlightRouteInfo): FlightTax =>
  isTaxed(adultTax) ? adultTax : taxIn(bunk.adultPrice);

/** Adds the taxes in the flights' records to child fares that have none. */
export const withChildTax = (
  fares: readonly BunkPrice[],
  flightRoutes: readonly FlightRouteInfo[],
): BunkPrice[] =>
  fares.map((fare, route) =>
    isTaxed(fare) ? fare : { ...fare, ...flightRoutes[route]?.flightInfo.childTax },
  );

/** Returns the keys of the chosen cabins, to request their child and infant fares. */
export const bunkKeysOf = (flightRoutes: readonly FlightRouteInfo[]): FlightBunkKey[] =>
  flightRoutes.map(({ flightsId, flightInfo, bunk }) => ({
    flightsId,
    flightId: flightInfo.id,
    bunkId: bunk.id,
  }));

/** The fees of one passenger type on one route. The amounts are for one person. */
export interface FlightFeeDetailItem extends FlightTax {
  factBunkPrice: number;
  bunkPrice?: number;
  serviceFee: number;
  count: number;
}
/**
 * The fees of one route by passenger type. A type is missing if no passenger has it, or if it has no fare.
 */
export interface FlightRouteFeeDetail {
  adult?: FlightFeeDetailItem;
  child?: FlightFeeDetailItem;
  infant?: FlightFeeDetailItem;
}

/** The fees of each passenger type on each route. */
export function feeDetailsOf(
  fares: FlightBunkFares,
  serviceFees: readonly (number | string)[] = [],
): FlightRouteFeeDetail[] {
  return fares.adultTax.map((_, route) => {
    const item = (price: BunkPrice | undefined, tax: FlightTax | undefined, count: number) =>
      count && price
        ? {
            factBunkPrice: price.factBunkPrice,
            bunkPrice: price.bunkPrice,
            ...taxIn(tax ?? price),
            serviceFee: Number(serviceFees[route] ?? 0),
            count,
          }
        : undefined;
    return {
      adult: item(fares.adult[route], fares.adultTax[route], fares.adultCount),
      child: item(fares.child[route], fares.childTax[route], fares.childCount),
      infant: item(fares.infant[route], fares.infantTax[route], fares.infantCount),
    };
  });
}

/** Whether a passenger has no fare yet on one of the routes: the total would leave them out. */
export const isFareMissing = (fares: FlightBunkFares): boolean =>
  (fares.childCount > 0 && fares.adult.some((_, route) => !fares.child[route])) ||
  (fares.infantCount > 0 && fares.adult.some((_, route) => !fares.infant[route]));

/**
 * The price of the booking in yuan. On each route, each passenger pays the fare, its taxes, the service fee
 * and every chosen insurance.
 */
export function totalFeeOf(
  fares: FlightBunkFares,
  insurancePrice: number,
  serviceFees: readonly (number | string)[] = [],
): number {
  const passengers = fares.adultCount + fares.childCount + fares.infantCount;
  const service = serviceFees.reduce<number>((sum, fee) => sum + centsOf(fee), 0) * passengers;
  const tickets = feeDetailsOf(fares)
    .flatMap(({ adult, child, infant }) => [adult, child, infant])
    .reduce((sum, item) => {
      if (!item) return sum;
      const each = [item.factBunkPrice, item.airportFee, item.oilFee, insurancePrice].map(centsOf);
      return sum + each.reduce((one, part) => one + part, 0) * item.count;
    }, 0);
  return (service + tickets) / 100;
}
