import { pseudoRandom, pick } from '../pseudo-random.ts';
import { domesticAirports } from '../resources/airports.ts';
import type { Airport } from '../resources/airports.ts';

/**
 * A domestic flight. Flights are computed from the cities and the date, so every search for a day finds the
 * same ones. Cities less than 300 km apart, such as 上海 and 南京, have no flights between them.
 */
export interface Departure {
  flightNo: string;
  airline: string;
  planeType: string;
  meal: string;
  from: Airport;
  to: Airport;
  /** Chinese time, "YYYY-MM-DD HH:mm". */
  departs: string;
  arrives: string;
  stops: { airportCode: string; arrivalDateTime: string; departureDateTime: string }[];
  /** In kilometres; the fare depends on it. */
  distance: number;
  /** Number of the operating flight, if this one is a code share. */
  operatedBy?: string;
}

export function kilometres(from: Airport, to: Airport): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const [a, b] = [radians(from.latitude), radians(to.latitude)];
  const turn = radians(to.longitude - from.longitude);
  const cosine = Math.sin(a) * Math.sin(b) + Math.cos(a) * Math.cos(b) * Math.cos(turn);
  return Math.round(6371 * Math.acos(Math.min(1, cosine)));
}

/** The date and time that is this number of minutes after the start of a day. */
function dateTimeOf(day: string, minutes: number): string {
  return new Date(Date.parse(`${day}T00:00Z`) + minutes * 60_000)
    .toISOString()
    .slice(0, 16)
    .replace('T', ' ');
}
const flyingTime = (distance: number): number => Math.ceil((45 + distance / 13) / 5) * 5;

/**
 * The airports at which a flight stops on its way. Two stops are in the same city: unrealistic, but simple.
 */
function stopsBetween(from: Airport, to: Airport, count: number): Airport[] {
  const distance = kilometres(from, to);
  const detour = (stop: Airport) => kilometres(from, stop) + kilometres(stop, to);
  const found = domesticAirports
    .filter(stop => Number(stop.cityHotIndex) > 0 && ![from.cityCode, to.cityCode].includes(stop.cityCode))
    .filter(stop => count === 1 || domesticAirports.filter(one => one.cityCode === stop.cityCode).length > 1)
    .filter(stop => Math.min(kilometres(from, stop), kilometres(stop, to)) > distance / 5)
    .sort((one, next) => detour(one) - detour(next))[0];
  if (!found || detour(found) > distance * 1.5) return [];
  return domesticAirports.filter(stop => stop.cityCode === found.cityCode).slice(0, count);
}

const airlinesOfAllRoutes = ['MU', 'CA', 'CZ'];
const otherAirlines = ['HU', 'ZH', 'MF', '3U', 'SC', 'HO'];
const smallPlanes = ['320', '321', '738', '32N', '7M8', '919'];
const largePlanes = ['333', '359', '789', '77W'];

/**
 * Simulated failures of a booking, by the last digit of the flight number, so that developers can choose one.
 * All other flights can be booked.
 */
const simulatedFailures = {
  6: 'FareRisesAtCheck',
  7: 'FareRisesBeforePayment',
  8: 'TimeChangesBeforePayment',
  9: 'BookingFails',
} as const;
export type SimulatedFlightFailure = (typeof simulatedFailures)[keyof typeof simulatedFailures];
export const simulatedFailureOf = (flightNo: string): SimulatedFlightFailure | undefined =>
  simulatedFailures[Number(flightNo.slice(-1)) as keyof typeof simulatedFailures];

function mealAt(minutes: number, duration: number): string {
  const hour = minutes / 60;
  if (duration < 90) return '无';
  if (hour < 9) return '早餐';
  return (hour > 10.5 && hour < 13) || (hour > 16.5 && hour < 19) ? '正餐' : '小食';
}

function flightsADay(from: Airport, to: Airport): number {
  if (kilometres(from, to) < 300) return 0;
  const [quieter, busier] = [Number(from.cityHotIndex), Number(to.cityHotIndex)].sort((a, b) => a - b);
  return quieter > 0 ? 22 : busier > 0 ? 9 : 4;
}

/** All flights between two cities on one day, code-share copies included, in the order of departure. */
export function departuresOf(fromCity: string, toCity: string, day: string): Departure[] {
  const starts = domesticAirports.filter(airport => airport.cityCode === fromCity);
  const ends = domesticAirports.filter(airport => airport.cityCode === toCity);
  if (!starts.length || !ends.length || fromCity === toCity) return [];
  const count = flightsADay(starts[0], ends[0]);
  const shift = pseudoRandom(fromCity, toCity);
  const airlines = [...airlinesOfAllRoutes, ...[0, 1, 2].map(step => otherAirlines[(shift + step) % 6])];
  const lastDigits = [1, 3, 5, 2, 4, 1];
  const flights: Departure[] = [];
  for (let index = 0; index < count; index++) {
    const airline = airlines[index % airlines.length];
    // Flight numbers that end with 6 to 9 simulate failures (`simulatedFailures`). The 11th to 14th flight of
    // the day get them. Only routes between large cities have so many flights.
    const digit = index >= 10 && index < 14 ? index - 4 : lastDigits[index % lastDigits.length];
    const flightNo = `${airline}${10 + (shift % 89)}${Math.floor(index / airlines.length)}${digit}`;
    const from = pick(starts, flightNo, 'from');
    const to = pick(ends, flightNo, 'to');
    const distance = kilometres(from, to);
    const stops = stopsBetween(from, to, index === 8 ? 2 : index % 7 === 4 ? 1 : 0);
    const start =
      390 + Math.round(((index + (pseudoRandom(flightNo, 'start') % 5) / 8) * (1000 / count)) / 5) * 5;
    const legs = [from, ...stops, to].slice(1).map((end, leg) => kilometres([from, ...stops][leg], end));
    let now = start;
    const landings = legs.map((leg, at) => {
      const arrival = now + flyingTime(leg);
      now = arrival + 50;
      return { airportCode: stops[at]?.code ?? to.code, arrival, departure: now };
    });
    const end = landings[landings.length - 1].arrival;
    flights.push({
      flightNo,
      airline,
      planeType: pick(distance > 1800 || index % 5 === 0 ? largePlanes : smallPlanes, flightNo),
      meal: mealAt(start, end - start),
      from,
      to,
      departs: dateTimeOf(day, start),
      arrives: dateTimeOf(day, end),
      stops: landings.slice(0, -1).map(stop => ({
        airportCode: stop.airportCode,
        arrivalDateTime: dateTimeOf(day, stop.arrival),
        departureDateTime: dateTimeOf(day, stop.departure),
      })),
      distance,
    });
  }
  const copies = flights
    .filter((_, index) => index % 6 === 2)
    .map(flight => {
      const airline = flight.airline === 'MU' ? 'CZ' : 'MU';
      return {
        ...flight,
        airline,
        flightNo: `${airline}9${flight.flightNo.slice(-3)}`,
        operatedBy: flight.flightNo,
      };
    });
  return [...flights, ...copies].sort((one, next) => one.departs.localeCompare(next.departs));
}

export interface Fare {
  id: string;
  bunkType: 'Y' | 'W' | 'C' | 'F';
  bunkCode: string;
  bunkName: string;
  priceSource: 'IBEPLUS' | 'QUNAR' | 'AirSpring' | 'GP';
  bunkTag: 'Airline' | 'Qunar' | 'MovariNormal' | 'MovariPreferentialPrice';
  bunkMinorTag: 'None' | 'Protocal';
  purchaseFromExternal: boolean;
  purchasingFee: number;
  /** The printed fare, in yuan. The user pays `charged`, which may be lower. */
  face: number;
  charged: number;
  points: number;
  protocolCode?: string;
}

/** Booking classes of economy, with their price in tenths of the full fare. */
const economy: [string, number][] = [
  ['Y', 10],
  ['B', 8.8],
  ['M', 7.9],
  ['H', 7],
  ['K', 6.1],
  ['L', 5.2],
  ['Q', 4.3],
  ['V', 3.4],
];
const tens = (price: number): number => Math.round(price / 10) * 10;
export const fullFareOf = (flight: Departure): number => tens(480 + flight.distance * 1.02);

export function faresOf(flight: Departure, forGovernment: boolean): Fare[] {
  const full = fullFareOf(flight);
  const day = flight.departs.slice(0, 10);
  const flown = flight.operatedBy ?? flight.flightNo;
  const fare = (
    bunkType: Fare['bunkType'],
    bunkCode: string,
    bunkName: string,
    tenths: number,
    rest: Partial<Fare> = {},
  ): Fare => {
    const face = tens((full * tenths) / 10);
    const priceSource = rest.priceSource ?? 'IBEPLUS';
    return {
      id: `${bunkCode}-${priceSource}${rest.protocolCode ? '-P' : ''}`,
      bunkType,
      bunkCode,
      bunkName,
      priceSource,
      bunkTag: 'MovariNormal',
      bunkMinorTag: 'None',
      purchaseFromExternal: false,
      purchasingFee: 0,
      face,
      charged: face,
      points: 0,
      ...rest,
    };
  };
  // On popular flights the cheapest booking classes are sold out.
  const cheapest = 4 + (pseudoRandom(flown, day, 'demand') % 4);
  const classes = economy.slice(0, cheapest + 1);
  const [code, tenths] = classes[classes.length - 1];
  const [codeBefore, tenthsBefore] = classes[classes.length - 2];
  const lowest = tens((full * tenths) / 10);
  const kind = pseudoRandom(flown, 'kind') % 4;
  return [
    ...classes.map(([bunkCode, share], index) =>
      fare(
        'Y',
        bunkCode,
        '经济舱',
        share,
        index === 3 ? { points: 120, bunkTag: 'MovariPreferentialPrice' } : {},
      ),
    ),
    ...(kind === 0
      ? [
          fare('Y', code, '经济舱', tenths, {
            priceSource: 'QUNAR',
            bunkTag: 'Qunar',
            purchasingFee: 20,
            charged: lowest - 20,
          }),
        ]
      : []),
    ...(kind === 1
      ? [
          fare('Y', code, '经济舱', tenths, {
            priceSource: 'AirSpring',
            bunkTag: 'Airline',
            purchasingFee: 15,
            charged: lowest - 10,
          }),
        ]
      : []),
    ...(kind === 2
      ? [
          fare('Y', code, '特惠经济舱', tenths, {
            priceSource: 'QUNAR',
            bunkTag: 'Qunar',
            purchaseFromExternal: true,
            charged: lowest - 40,
          }),
        ]
      : []),
    ...(['MU', 'CA'].includes(flight.airline) && !forGovernment
      ? [
          fare('Y', codeBefore, '经济舱', tenthsBefore, {
            bunkMinorTag: 'Protocal',
            protocolCode: `${flight.airline}2026HY`,
            charged: tens(full * tenthsBefore * 0.09),
          }),
        ]
      : []),
    ...(forGovernment
      ? classes
          .filter((_, index) => index % 2 === 0)
          .map(([bunkCode, share]) =>
            fare('Y', bunkCode, '经济舱', share, { priceSource: 'GP', charged: tens(full * share * 0.088) }),
          )
      : []),
    fare('W', 'W', '超级经济舱', 12.5),
    fare('C', 'J', '公务舱', 26, { points: 300 }),
    ...(largePlanes.includes(flight.planeType) ? [fare('F', 'F', '头等舱', 34)] : []),
  ];
}

/** The text by which a request for fare rules names the fare. */
export const fareBasis = (flight: Departure, fare: Pick<Fare, 'bunkCode' | 'priceSource'>): string =>
  `${flight.airline}/${fare.bunkCode}/${fare.priceSource}`;

/** How many seats a booking class has before any order is placed. */
export function seatsAtFirst({
  flightNo,
  day,
  bunkCode,
}: {
  flightNo: string;
  day: string;
  bunkCode: string;
}): number {
  const seats = pick([24, 9, 3, 18, 0, 12, 2, 30, 5, 16], flightNo, day, bunkCode);
  return bunkCode === 'Y' ? Math.max(seats, 12) : seats;
}
