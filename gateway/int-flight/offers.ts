import type { AvailableDocs, AvailableDocsRequest } from '../../src/app/int-flight/booking-records.ts';
import type {
  IntFlightChoice,
  IntFlightOffer,
  IntFlightPrice,
  IntFlightPricingRequest,
  IntFlightPricingResult,
  IntFlightRouteRef,
  IntFlightSearchRequest,
  IntFlightSearchResult,
} from '../../src/app/int-flight/search-records.ts';
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clockAt, day, timeOf } from '../clock.ts';
import { pseudoRandom, pick } from '../pseudo-random.ts';
import { airports } from '../resources/airports.ts';
import { newId, part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';
import { localTime, penaltyOf, priceOf, segmentOf, waysOf } from './timetable.ts';
import type { Cabin, Leg } from './timetable.ts';

/**
 * Names a cabin of a flight on one day, for which the gateway counts the free seats. An order stores this
 * record, so that its seats become free again after a cancellation.
 */
export interface SeatStock {
  /** The flight number of the operating airline. Partner airlines sell the same seats under other numbers. */
  flightNo: string;
  day: string;
  cabin: Cabin;
}
const keyOf = ({ flightNo, day: date, cabin }: SeatStock): string => `${flightNo} ${date} ${cabin}`;
export const stockOf = (leg: Leg, cabin: Cabin): SeatStock => ({
  flightNo: leg.operatedBy?.flightNo ?? leg.flightNo,
  day: localTime(leg.from, leg.departs).slice(0, 10),
  cabin,
});

const taken = part(() => new Map<string, number>());
/**
 * How many seats a cabin has before any order is placed. Some flights have only two, so that developers can
 * try a cabin that is nearly full: those with a 3 before the last digit of the flight number.
 */
const seatsAtFirst = ({ flightNo, day: date, cabin }: SeatStock): number =>
  flightNo.at(-2) === '3' ? 2 : pick([9, 24, 12, 7, 30, 16], flightNo, date, cabin);
const seatsLeft = (serverState: ServerState, stock: SeatStock): number =>
  Math.max(0, seatsAtFirst(stock) - (taken(serverState).get(keyOf(stock)) ?? 0));

/** Books seats; a negative count releases them. */
export function takeSeats(serverState: ServerState, stocks: readonly SeatStock[], count: number): void {
  if (stocks.some(stock => seatsLeft(serverState, stock) < count)) throw new Refusal(1, '该舱位已售完');
  for (const stock of stocks)
    taken(serverState).set(keyOf(stock), (taken(serverState).get(keyOf(stock)) ?? 0) + count);
}

/**
 * Simulated failures of a booking, by the last digit of its first flight number: the price rises at the first
 * or a later price request, the offer expires, or it sells out.
 */
const simulatedFailures = { 6: 'RisesAtOnce', 7: 'RisesLater', 8: 'Expires', 9: 'SellsOut' } as const;
const simulatedFailureOf = ({ legs }: StoredOffer) =>
  simulatedFailures[Number(legs[0].flightNo.slice(-1)) as keyof typeof simulatedFailures];

export interface StoredOffer {
  offer: IntFlightOffer;
  legs: Leg[];
  stocks: SeatStock[];
  /** How often the app has requested the current price. */
  priceRequestCount: number;
}
interface StoredAnswer {
  request: IntFlightSearchRequest;
  expires: number;
  offers: Map<string, StoredOffer>;
}

const lifetime = 30 * 60_000;
const answers = part(() => new Map<string, StoredAnswer>());
/** The latest prices that the gateway has sent to the app, for each choice of flights. */
const latestPrices = part(() => new Map<string, IntFlightPrice[]>());

/** Whether business and first class are available: on Wednesdays they are sold out. */
const hasFront = (date: string): boolean => new Date(`${date}T00:00Z`).getUTCDay() !== 3;

/**
 * The combinations of cabins in which a trip is sold. Each of them lists the cabin of every flight: `['Y',
 * 'Y']` is economy class on both flights.
 */
function cabinsOf(legs: readonly Leg[], date: string): Cabin[][] {
  const all = (cabin: Cabin) => legs.map(() => cabin);
  const chance = pseudoRandom(legs[0].flightNo, 'cabins') % 4;
  const isMixed = legs.some(({ airline }) => airline !== legs[0].airline);
  return [
    all('Y'),
    ...(chance === 1 ? [all('W')] : []),
    ...(hasFront(date) && chance !== 3
      ? [isMixed ? legs.map((_, index) => (index ? 'C' : 'Y')) : all('C')]
      : []),
    ...(hasFront(date) && chance === 2 && !isMixed ? [all('F')] : []),
  ] as Cabin[][];
}

function offersOf(serverState: ServerState, ways: readonly Leg[][], date: string): StoredOffer[] {
  return ways.flatMap(legs =>
    cabinsOf(legs, date).flatMap((cabins): StoredOffer[] => {
      const stocks = legs.map((leg, index) => stockOf(leg, cabins[index]));
      const left = stocks.map(stock => seatsLeft(serverState, stock));
      if (left.includes(0)) return [];
      const id = `${legs.map(({ flightNo }) => flightNo).join('-')}-${cabins.join('')}`;
      const segments = legs.map((leg, index) => segmentOf(leg, cabins[index], left[index]));
      const dearest = cabins[cabins.length - 1];
      const adultPrice = priceOf(legs, dearest);
      const offer: IntFlightOffer = {
        id,
        route: {
          id: `R-${id}`,
          ticketingAirlineCode: segments[0].marketingAirlineCode,
          ticketingAirlineName: segments[0].marketingAirlineName,
          segments,
          penalty: penaltyOf(adultPrice.ticketFee, dearest),
        },
        price: { adultPrice },
      };
      return [{ offer, legs, stocks, priceRequestCount: 0 }];
    }),
  );
}

/** The city code for the code of an airport or city: 成田 (NRT) belongs to 东京 (TYO). */
const cityOf = (code: string, type: string): string =>
  type === 'City' ? code : (airports.find(airport => airport.code === code)?.cityCode ?? code);

function searchTrip(
  serverState: ServerState,
  request: IntFlightSearchRequest,
  trip: number,
  after = Date.now() + 90 * 60_000,
): IntFlightSearchResult {
  const { departure, departureType, arrival, arrivalType, departureDate } = request.routes[trip];
  const isAt = (end: Leg['from'], code: string, type: string) => type === 'City' || end.code === code;
  const ways = waysOf(cityOf(departure, departureType), cityOf(arrival, arrivalType), departureDate)
    .filter(legs => isAt(legs[0].from, departure, departureType))
    .filter(legs => isAt(legs[legs.length - 1].to, arrival, arrivalType))
    .filter(([first]) => first.departs > after);
  const all = offersOf(serverState, ways, departureDate);
  const isWanted = ({ offer }: StoredOffer) =>
    offer.route.segments.some(({ bunkType }) => request.bunkTypes.includes(bunkType));
  const wanted = all.filter(isWanted);
  const offers = wanted.length ? wanted : all.filter(({ stocks }) => stocks[0].cabin === 'Y');
  const known = answers(serverState);
  for (const [id, { expires }] of known) if (expires < Date.now()) known.delete(id);
  const id = newId();
  known.set(id, {
    request,
    expires: Date.now() + lifetime,
    offers: new Map(offers.map(kept => [kept.offer.id, kept])),
  });
  return { id, flights: offers.map(({ offer }) => offer) };
}

/**
 * Finds a trip for a demo order: the first offer with `hops` flights in this cabin that leaves at or after
 * `moment`. If the day has none, the next day is searched.
 */
export function offerFrom(
  serverState: ServerState,
  [from, to]: readonly [string, string],
  moment: string,
  cabin: Cabin,
  hops = 1,
): StoredOffer {
  const codeOf = (name: string) => airports.find(({ cityName }) => cityName === name)!.cityCode;
  const ofDay = (date: string) =>
    offersOf(serverState, waysOf(codeOf(from), codeOf(to), date), date).filter(
      ({ legs, stocks }) => legs.length === hops && stocks.every(stock => stock.cabin === cabin),
    );
  const date = moment.slice(0, 10);
  const wished = ofDay(date);
  const all = wished.length ? wished : ofDay(clockAt(timeOf(`${date} 00:00:00`) + 86_400_000).slice(0, 10));
  return (
    all.find(({ legs: [first] }) => localTime(first.from, first.departs) >= moment) ?? all[all.length - 1]
  );
}

const expired = () => new Refusal(2, '航班价格已过期，请重新查询');

function keptOf(serverState: ServerState, { flightsId, flightId }: IntFlightRouteRef): StoredOffer {
  const found = answers(serverState).get(flightsId);
  const kept = found && found.expires > Date.now() ? found.offers.get(flightId) : undefined;
  if (!kept || (simulatedFailureOf(kept) === 'Expires' && kept.priceRequestCount)) throw expired();
  return kept;
}

/**
 * The chosen offers: one for the outbound trip, and one for the return trip if there is one. Refuses with
 * code 2 once their prices have expired.
 */
export const chosenOffers = (serverState: ServerState, routes: readonly IntFlightRouteRef[]): StoredOffer[] =>
  routes.map(route => keptOf(serverState, route));

function searchFlights({ serverState, body }: Call<IntFlightSearchRequest>): IntFlightSearchResult {
  requireFields(body, 'adults', 'bunkTypes', 'routes');
  for (const route of body.routes) {
    requireFields(route, 'departureDate', 'departure', 'departureType', 'arrival', 'arrivalType');
    // Yesterday's date is allowed, because the trip may start where it is still yesterday, such as in
    // America.
    if (route.departureDate < day(-1)) throw new Refusal(98, '出发日期已过，请重新选择');
  }
  return searchTrip(serverState, body, 0);
}

function searchNext({ serverState, body }: Call<IntFlightChoice>): IntFlightSearchResult {
  requireFields(body, 'route');
  const { legs } = keptOf(serverState, body.route);
  const { request } = answers(serverState).get(body.route.flightsId)!;
  if (!request.routes[1]) throw new Refusal(98, '该行程没有返程');
  return searchTrip(serverState, request, 1, legs[legs.length - 1].arrives + 2 * 3_600_000);
}

const choiceOf = (routes: readonly IntFlightRouteRef[]): string =>
  routes.map(({ flightsId, flightId }) => `${flightsId}/${flightId}`).join(' ');

function pricing({ serverState, body }: Call<IntFlightPricingRequest>): IntFlightPricingResult {
  requireFields(body, 'routes', 'adults');
  const prices = chosenOffers(serverState, body.routes).map(kept => {
    const simulatedFailure = simulatedFailureOf(kept);
    const rises =
      simulatedFailure === 'RisesAtOnce' || (simulatedFailure === 'RisesLater' && kept.priceRequestCount);
    kept.priceRequestCount++;
    const { ticketFee, taxFee } = kept.offer.price.adultPrice;
    return { ticketFee: ticketFee + (rises ? Math.ceil((ticketFee * 0.06) / 10) * 10 : 0), taxFee };
  });
  latestPrices(serverState).set(choiceOf(body.routes), prices);
  const sum = (of: (price: IntFlightPrice) => number) => prices.reduce((all, price) => all + of(price), 0);
  return { adultPrice: { ticketFee: sum(price => price.ticketFee), taxFee: sum(price => price.taxFee) } };
}

/**
 * The latest adult prices that the gateway has sent for these flights: one for the outbound trip, and one for
 * the return trip if there is one. Without a price check, they are those of the search.
 */
export const latestPricesOf = (
  serverState: ServerState,
  routes: readonly IntFlightRouteRef[],
): IntFlightPrice[] =>
  latestPrices(serverState).get(choiceOf(routes)) ??
  chosenOffers(serverState, routes).map(({ offer }) => offer.price.adultPrice);

/** Simulates other buyers, who take the last seats while the user fills in the booking form. */
export function simulateOtherBuyers(serverState: ServerState, chosen: readonly StoredOffer[]): void {
  for (const kept of chosen) {
    if (simulatedFailureOf(kept) !== 'SellsOut') continue;
    for (const stock of kept.stocks) takeSeats(serverState, [stock], seatsLeft(serverState, stock));
  }
}

/** Permits with which people from these regions enter the mainland. */
const permits: Record<string, string> = { HK: 'HomeReturnCard', MO: 'HomeReturnCard', TW: 'TaiwanCard' };

/**
 * The document types that are accepted for these flights and this nationality. Without a nationality, all
 * types that any traveller could use.
 */
export function docsFor(chosen: readonly StoredOffer[], nationality: string | undefined): string[] {
  const ends = chosen.flatMap(({ legs }) => [legs[0].from, legs[legs.length - 1].to]);
  const regions = [...new Set(ends.map(end => end.countryNameCnShort ?? ''))].filter(name => name !== '中国');
  const isWithin = (...names: string[]) => regions.every(name => names.includes(name));
  const toHongKong = isWithin('中国香港', '中国澳门');
  const toTaiwan = isWithin('中国台湾');
  const permitOf = (country: string): string | false => {
    if (country === 'CN') return (toHongKong && 'HKMAPassCard') || (toTaiwan && 'TaiwanPassCard');
    return (country === 'TW' ? toTaiwan : toHongKong) && permits[country];
  };
  const countries = nationality ? [nationality] : ['CN', ...Object.keys(permits), ''];
  return [...new Set(countries.map(country => permitOf(country) || 'Passport'))];
}

function getPassengerAvailableDocs({ serverState, body }: Call<AvailableDocsRequest>): AvailableDocs {
  requireFields(body, 'routes');
  return { availableDocTypes: docsFor(chosenOffers(serverState, body.routes), body.passengerCountryCode) };
}

const base = '/front/v1/intFlight/';

export const intFlightsArea: Area = {
  signedIn: {
    [`${base}search/searchFlights`]: searchFlights,
    [`${base}search/searchFlightsForNextRoute`]: searchNext,
    [`${base}search/pricing`]: pricing,
    [`${base}passenger-doc/getPassengerAvailableDocs`]: getPassengerAvailableDocs,
  },
};
