/*
 * Answers flight searches, prices cabins by the seats that are left, and keeps the count of seats
 * sold. A search stores its departures next to the prices it showed; later calls name a cabin by
 * three ids, and `findOffer` returns it with both the shown and the current price. Prices depend
 * on the seat count, so `takeSeats` and `giveBackSeats` can change what a cabin costs. Sold seats,
 * search results and the seat classes already hit by simulated buyers are kept per server state.
 * The table of routes at the end connects the paths with these functions.
 */
import { Refusal, requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { clock } from '../clock.ts';
import { flightNoticesFor } from './notices.ts';
import { fareRule } from './rules.ts';
import type { Airport } from '../resources/airports.ts';
import { domesticAirports } from '../resources/airports.ts';
import { domesticAirlines } from '../resources/catalogue.ts';
import {
  departuresOf,
  fareBasis,
  faresOf,
  simulatedFailureOf,
  fullFareOf,
  seatsAtFirst,
} from './timetable.ts';
import type { Departure, Fare } from './timetable.ts';
import { newId, part } from '../server-state.ts';
import type { ServerState } from '../server-state.ts';

/**
 * The seats of one booking class of a flight on a day. An order keeps this record, so that its seats can be
 * sold again after a cancellation.
 */
export interface SeatClass {
  /** Number of the operating flight: all code shares of a flight sell the same seats. */
  flightNo: string;
  day: string;
  bunkCode: string;
}
/**
 * Two records with equal fields give the same key, so a record kept by an order still finds its
 * count later.
 */
const keyOf = ({ flightNo, day, bunkCode }: SeatClass): string => `${flightNo} ${day} ${bunkCode}`;
/**
 * A code share is counted under the flight that operates it, so a sale under either number lowers
 * the seats of both. The day is the first ten characters of the departure time.
 */
export const seatClassOf = (flight: Departure, { bunkCode }: Pick<Fare, 'bunkCode'>): SeatClass => ({
  flightNo: flight.operatedBy ?? flight.flightNo,
  day: flight.departs.slice(0, 10),
  bunkCode,
});

/**
 * Counts the seats sold, not those left. A missing key means that none have been sold.
 */
const taken = part(() => new Map<string, number>());
const seatsLeft = (serverState: ServerState, seats: SeatClass): number =>
  Math.max(0, seatsAtFirst(seats) - (taken(serverState).get(keyOf(seats)) ?? 0));

/**
 * Refuses before changing the count, so a failed call takes no seats at all. The check uses the
 * real number of seats left, not the capped `remainNum`.
 */
export function takeSeats(serverState: ServerState, seats: SeatClass, count: number): void {
  if (seatsLeft(serverState, seats) < count) throw new Refusal(2, '该舱位剩余座位不足，请选择其他舱位或航班');
  taken(serverState).set(keyOf(seats), (taken(serverState).get(keyOf(seats)) ?? 0) + count);
}
export function giveBackSeats(serverState: ServerState, seats: SeatClass, count: number): void {
  // The count stops at zero, so giving back too many seats can't create more than the flight had
  // at first.
  taken(serverState).set(keyOf(seats), Math.max(0, (taken(serverState).get(keyOf(seats)) ?? 0) - count));
}

const airlineNames = new Map(domesticAirlines.map(({ code, nameCn }) => [code, nameCn]));
/**
 * A flight of exactly 800 still pays the lower oil fee.
 */
const feesAndTax = (flight: Departure) => ({ airportFee: 50, oilFee: flight.distance > 800 ? 40 : 20 });
const reducedTax = (flight: Departure, type: 'Child' | 'Infant') => ({
  airportFee: 0,
  oilFee: type === 'Child' ? feesAndTax(flight).oilFee / 2 : 0,
});

/** Returns a cabin of a flight with its current price. The last two seats of an ordinary fare cost more. */
function bunkOf(serverState: ServerState, flight: Departure, fare: Fare) {
  const left = seatsLeft(serverState, seatClassOf(flight, fare));
  // Zero seats left is excluded, so a sold-out cabin shows its ordinary price.
  const isLast = left > 0 && left <= 2 && fare.priceSource === 'IBEPLUS' && !fare.protocolCode;
  // Adds 6 percent, rounded up to a multiple of 10: for a charged price of 840 that is 50.4, so
  // the rise is 60 and the cabin costs 900.
  const rise = isLast ? Math.ceil((fare.charged * 0.06) / 10) * 10 : 0;
  // Takes the raw prices out of the fare, so that `sold` doesn't carry them into the answer beside
  // the adjusted ones.
  const { face, charged, points, protocolCode, ...sold } = fare;
  // `remainNum` never shows more than 9, even if more seats are left. `discount` is in tenths of
  // the full fare with one decimal: 900 of 1200 gives 7.5.
  return {
    ...sold,
    remainNum: Math.min(left, 9),
    adultPrice: {
      bunkPrice: face + rise,
      factBunkPrice: charged + rise,
      discount: Math.round(((charged + rise) / fullFareOf(flight)) * 100) / 10,
      freeBaggageDesc: fareRule(flight.airline, fare.bunkCode).freeBaggageDesc,
      extraInfo: fareBasis(flight, fare),
      points,
      protocolCode,
      ...feesAndTax(flight),
    },
  };
}
export type Bunk = ReturnType<typeof bunkOf>;

/**
 * Both times are read as UTC, so the time zone of the server has no influence on the difference.
 * The result is negative after departure.
 */
const minutesUntil = (moment: string): number =>
  (Date.parse(`${moment}:00Z`) - Date.parse(`${clock().replace(' ', 'T')}Z`)) / 60_000;

/**
 * Less popular cities get no terminal. Elsewhere the first letter of the airline decides: "H" has
 * the even code 72 and gives T1, "M" has 77 and gives T2.
 */
function terminalOf(airport: Airport, airline: string): string {
  if (Number(airport.cityHotIndex) < 80) return '';
  return `T${airline.charCodeAt(0) % 2 === 0 ? 1 : 2}`;
}
const placeOf = (airport: Airport, dateTime: string, airline: string) => ({
  dateTime,
  cityCode: airport.cityCode,
  cityName: airport.cityName,
  airportCode: airport.code,
  airportName: airport.name,
  terminal: terminalOf(airport, airline),
});

/** A flight as the search returns it. */
export function flightOf(serverState: ServerState, flight: Departure, forGovernment: boolean) {
  // With 90 minutes left, `canBookingOnLine` is true; with 30 it is false; with 121 the field is
  // missing. The `id` made below contains the day and is the key by which `findOffer` finds the
  // flight again.
  const minutes = minutesUntil(flight.departs);
  const tax = feesAndTax(flight);
  return {
    id: `${flight.flightNo}-${flight.departs.slice(0, 10)}`,
    flightNo: flight.flightNo,
    airline: flight.airline,
    airlineName: airlineNames.get(flight.airline) ?? flight.airline,
    planeType: flight.planeType,
    meal: flight.meal,
    stops: flight.stops.length,
    codeShare: !!flight.operatedBy,
    opFlightNo: flight.operatedBy,
    approachingDepartureTime: minutes <= 120,
    // `canBookingOnLine` says whether a flight that leaves within two hours can still be booked. Later
    // flights don't have this field.
    ...(minutes <= 120 ? { canBookingOnLine: minutes >= 45 } : {}),
    departure: placeOf(flight.from, flight.departs, flight.airline),
    arrival: placeOf(flight.to, flight.arrives, flight.airline),
    adultTax: tax,
    childTax: reducedTax(flight, 'Child'),
    infantTax: reducedTax(flight, 'Infant'),
    bunks: faresOf(flight, forGovernment).map(fare => bunkOf(serverState, flight, fare)),
  };
}
export type Flight = ReturnType<typeof flightOf>;

/** The result of a flight search, which the gateway keeps for 30 minutes. */
interface StoredAnswer {
  at: number;
  /**
   * Kept so that a later price check asks for the same set of fares as the search did.
   */
  forGovernment: boolean;
  /**
   * Timetable entries by flight id, from which `findOffer` calculates the current prices.
   */
  departures: Map<string, Departure>;
  flights: Flight[];
}
const answers = part(() => new Map<string, StoredAnswer>());
const keptFor = 30 * 60_000;

export interface FlightSearch {
  departureCode: string;
  departureCodeIsCity?: boolean;
  arrivalCode: string;
  arrivalCodeIsCity?: boolean;
  flightDate: string;
  useGpPrice?: boolean;
}

export function searchFlights(
  serverState: ServerState,
  search: FlightSearch,
): { id: string; flights: Flight[] } {
  requireFields(search, 'departureCode', 'arrivalCode', 'flightDate');
  // Checks only the shape of the date. The fixed width makes the text comparison on the next line
  // work as a comparison of days.
  if (!/^\d{4}-\d\d-\d\d$/.test(search.flightDate)) throw new Refusal(98, '参数错误: flightDate');
  if (search.flightDate < clock().slice(0, 10)) throw new Refusal(98, '出发日期已过，请重新选择');
  // A city code can match several airports, an airport code only those with that very code. The
  // result is never empty, which the use of `from[0]` and `to[0]` below relies on.
  const placesOf = (code: string, isCity?: boolean) => {
    const found = domesticAirports.filter(airport => (isCity ? airport.cityCode : airport.code) === code);
    if (!found.length) throw new Refusal(98, `暂不支持该地点: ${code}`);
    return found;
  };
  const from = placesOf(search.departureCode, search.departureCodeIsCity);
  const to = placesOf(search.arrivalCode, search.arrivalCodeIsCity);
  const forGovernment = !!search.useGpPrice;
  // The timetable is asked by city, so the answer can include other airports of the same city; the
  // first filter removes them. `includes` compares object identity, so the timetable must use the
  // same airport objects as `domesticAirports`. The second filter drops flights that have left.
  const departures = departuresOf(from[0].cityCode, to[0].cityCode, search.flightDate)
    .filter(flight => from.includes(flight.from) && to.includes(flight.to))
    .filter(flight => minutesUntil(flight.departs) > 0);
  const flights = departures.map(flight => flightOf(serverState, flight, forGovernment));
  const kept = answers(serverState);
  // Old results are removed only when someone searches, so `findOffer` has to check the age
  // itself. Deleting from a `Map` while looping over it is allowed.
  for (const [id, answer] of kept) if (Date.now() - answer.at > keptFor) kept.delete(id);
  const id = newId();
  // `flights` was mapped from `departures`, so equal indexes mean the same flight.
  const byId = new Map(departures.map((flight, index) => [flights[index].id, flight]));
  kept.set(id, { at: Date.now(), forGovernment, departures: byId, flights });
  return { id, flights };
}

export interface CabinKey {
  flightsId: string;
  flightId: string;
  bunkId: string;
}

/** A fare of a flight, from a search result that hasn't expired. */
export interface Offer {
  departure: Departure;
  fare: Fare;
  /**
   * What `takeSeats` and `giveBackSeats` need to sell this cabin or return it.
   */
  seats: SeatClass;
  /** All flights of the search result, with the prices that the search returned. */
  flights: Flight[];
  /**
   * `foundFlight` and `foundBunk` have the prices of the search result, `flight` and `bunk` the current ones.
   */
  foundFlight: Flight;
  foundBunk: Bunk;
  flight: Flight;
  bunk: Bunk;
}

/**
 * Finds a cabin that a search has returned. Refuses with code 3 if there is none, or its search result has
 * expired.
 */
export function findOffer(serverState: ServerState, key: CabinKey): Offer {
  requireFields(key, 'flightsId', 'flightId', 'bunkId');
  const answer = answers(serverState).get(key.flightsId);
  const departure = answer?.departures.get(key.flightId);
  const foundFlight = answer?.flights.find(flight => flight.id === key.flightId);
  const foundBunk = foundFlight?.bunks.find(bunk => bunk.id === key.bunkId);
  if (!answer || !departure || !foundFlight || !foundBunk || Date.now() - answer.at > keptFor) {
    throw new Refusal(3, '航班查询结果已失效，请重新查询');
  }
  // The `!` relies on `faresOf` giving the same fare ids for the same arguments as at the time of
  // the search.
  const fare = faresOf(departure, answer.forGovernment).find(one => one.id === key.bunkId)!;
  // Builds the flight anew, so its prices and `remainNum` reflect seats sold since the search.
  const flight = flightOf(serverState, departure, answer.forGovernment);
  return {
    departure,
    fare,
    seats: seatClassOf(departure, fare),
    flights: answer.flights,
    foundFlight,
    foundBunk,
    flight,
    bunk: flight.bunks.find(bunk => bunk.id === key.bunkId)!,
  };
}

/**
 * Keys of the seat classes whose simulated buyers have already come, so that they come only once.
 */
const watched = part(() => new Set<string>());

/**
 * Simulates other buyers: on some flights the first price check finds only two seats left, at a higher price.
 */
function simulateOtherBuyers(serverState: ServerState, seats: SeatClass): void {
  if (simulatedFailureOf(seats.flightNo) !== 'FareRisesAtCheck' || watched(serverState).has(keyOf(seats)))
    return;
  // Noted even if two seats or fewer are left, so a later check doesn't try again.
  watched(serverState).add(keyOf(seats));
  const left = seatsLeft(serverState, seats);
  // With 7 seats left, 5 are taken and 2 remain, which is where `bunkOf` starts to raise an
  // ordinary fare.
  if (left > 2) takeSeats(serverState, seats, left - 2);
}

/**
 * Looks the offer up twice: the first result supplies the seat class for the simulation, the
 * second has the prices after it. Using the first one for the checks would miss the rise.
 */
function checkOffer(serverState: ServerState, key: CabinKey): Offer {
  simulateOtherBuyers(serverState, findOffer(serverState, key).seats);
  const offer = findOffer(serverState, key);
  // Compared with `false` because the field is missing on flights that leave later, and those can
  // be booked.
  if (offer.flight.canBookingOnLine === false) throw new Refusal(4, '该航班距离起飞时间过近，无法预订');
  // Comes before the price check, because selling the last seat also removes the rise and would
  // otherwise be reported as a price change.
  if (!offer.bunk.remainNum) throw new Refusal(2, '该舱位已售完，请重新查询');
  // Compares what the search showed with what holds now: 840 before and 900 now is refused with
  // code 1, and the user has to search again.
  const [before, now] = [offer.foundBunk, offer.bunk].map(bunk => bunk.adultPrice.factBunkPrice);
  if (before !== now) throw new Refusal(1, `该舱位价格由￥${before}变为￥${now}，请重新查询`);
  return offer;
}

/**
 * Only reads the offer: it triggers no simulated buyers and accepts a changed price.
 */
function detailOf({ serverState, body }: Call<CabinKey>) {
  const { bunk, flight } = findOffer(serverState, body);
  if (!bunk.remainNum) throw new Refusal(1, '该舱位已售完');
  return { bunkInfo: bunk, flightInfo: flight };
}

/**
 * The price for a child (half the full fare) or a baby (a tenth). Only fares of the sources "IBEPLUS" and
 * "GP" are sold to children and babies.
 */
export function reducedFare(departure: Departure, fare: Fare, type: 'Child' | 'Infant') {
  if (!['IBEPLUS', 'GP'].includes(fare.priceSource)) {
    throw new Refusal(5, type === 'Child' ? '该舱位无法预订儿童票' : '该舱位无法预订婴儿票');
  }
  // For the bunk type "Y" the base is the full fare of the flight, whatever the cabin's own
  // discount; other types use the printed price of the cabin.
  const full = fare.bunkType === 'Y' ? fullFareOf(departure) : fare.face;
  // Rounds to the nearest 10, with halves going up: a full fare of 1250 gives a child 625, which
  // becomes 630.
  const price = Math.round((full * (type === 'Child' ? 0.5 : 0.1)) / 10) * 10;
  return { bunkPrice: price, factBunkPrice: price, ...reducedTax(departure, type) };
}
function priceFor({ serverState, body }: Call<CabinKey>, type: 'Child' | 'Infant') {
  const { departure, fare } = findOffer(serverState, body);
  return reducedFare(departure, fare, type);
}

interface StopQuery {
  departure: string;
  arrival: string;
  departureDate: string;
  flightNo: string;
}
function stopsOf({ body }: Call<StopQuery>) {
  requireFields(body, 'departure', 'arrival', 'departureDate', 'flightNo');
  const flights = departuresOf(body.departure, body.arrival, body.departureDate);
  // Searches the timetable directly, so it needs no stored search result and works after one has
  // expired.
  const found = flights.find(flight => flight.flightNo === body.flightNo);
  if (!found) throw new Refusal(98, '未找到该航班');
  return found.stops;
}

const base = '/front/v1/flight/';

export const flightsArea: Area = {
  signedIn: {
    [`${base}searchFlights`]: ({ serverState, body }: Call<FlightSearch>) => searchFlights(serverState, body),
    // This path runs the full check and may lower the seat count, while `getFlightBunkDetail`
    // below leaves it alone.
    [`${base}searchBunkDetail`]: ({ serverState, body }: Call<CabinKey>) =>
      checkOffer(serverState, body).bunk,
    [`${base}getFlightBunkDetail`]: detailOf,
    [`${base}queryStopInfo`]: stopsOf,
    [`${base}pricingForChild`]: call => ({ childPrice: priceFor(call, 'Child') }),
    [`${base}pricingForInfant`]: call => ({ infantPrice: priceFor(call, 'Infant') }),
    '/v1/fare-rule-detail/queryDetail': ({ body }) => {
      requireFields(body, 'airlineCode', 'bunkCode', 'departureDate');
      return fareRule(body.airlineCode, body.bunkCode);
    },
    '/basic-resource/v1/flight-attention/queryForAirports': flightNoticesFor,
  },
};
