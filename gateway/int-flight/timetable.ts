import type {
  AirlineAlliance,
  IntFlightEnd,
  IntFlightSegment,
} from '../../src/app/int-flight/search-records.ts';
import { pseudoRandom, pick } from '../pseudo-random.ts';
import { kilometres } from '../flight/timetable.ts';
import { airports } from '../resources/airports.ts';
import type { Airport } from '../resources/airports.ts';
import { domesticAirlines, foreignAirlines, planeTypes } from '../resources/catalogue.ts';

const airlineNames = new Map(
  [...domesticAirlines, ...foreignAirlines].map(({ code, nameCn }) => [code, nameCn]),
);

const clocks = new Map<string, Intl.DateTimeFormat>();
/** How many minutes the clocks of a time zone are ahead of UTC at this time. */
function offsetOf(timeZone: string, time: number): number {
  if (!clocks.has(timeZone)) {
    const fields = { year: 'numeric', month: '2-digit', day: '2-digit', hour: '2-digit', minute: '2-digit' };
    clocks.set(
      timeZone,
      new Intl.DateTimeFormat('sv-SE', { timeZone, ...(fields as Intl.DateTimeFormatOptions) }),
    );
  }
  const local = Date.parse(`${clocks.get(timeZone)!.format(time).replace(' ', 'T')}Z`);
  return Math.round((local - time) / 60_000);
}

/** Converts a local time "YYYY-MM-DD HH:mm" at the airport to milliseconds since 1970. */
export function instantAt({ timeZone }: Pick<Airport, 'timeZone'>, text: string): number {
  const asUniversal = Date.parse(`${text.slice(0, 16).replace(' ', 'T')}Z`);
  const guess = asUniversal - offsetOf(timeZone, asUniversal) * 60_000;
  return asUniversal - offsetOf(timeZone, guess) * 60_000;
}
export const localTime = ({ timeZone }: Pick<Airport, 'timeZone'>, time: number): string =>
  new Date(time + offsetOf(timeZone, time) * 60_000).toISOString().slice(0, 16).replace('T', ' ');

const alliances: [AirlineAlliance, string[]][] = [
  [
    { code: 'StarAlliance', name: '星空联盟' },
    ['CA', 'ZH', 'NH', 'OZ', 'SQ', 'TG', 'BR', 'LH', 'LX', 'TK', 'UA', 'AC', 'NZ'],
  ],
  [{ code: 'SkyTeam', name: '天合联盟' }, ['MU', 'FM', 'MF', 'KE', 'CI', 'VN', 'GA', 'AF', 'KL', 'DL']],
  [{ code: 'OneWorld', name: '寰宇一家' }, ['CX', 'JL', 'MH', 'QR', 'BA', 'AY', 'IB', 'AA', 'QF']],
];
const alliancesOf = (airline: string): AirlineAlliance[] =>
  alliances.filter(([, members]) => members.includes(airline)).map(([alliance]) => alliance);

/** The airlines of each country. */
const homeAirlinesOf: Record<string, string[]> = {
  中国: ['MU', 'CA', 'CZ'],
  中国香港: ['CX', 'HX'],
  中国澳门: ['NX'],
  中国台湾: ['CI', 'BR'],
  日本: ['NH', 'JL'],
  韩国: ['KE', 'OZ'],
  新加坡: ['SQ', 'TR'],
  泰国: ['TG'],
  马来西亚: ['MH'],
  印度尼西亚: ['GA'],
  越南: ['VN'],
  菲律宾: ['PR'],
  阿联酋: ['EK'],
  卡塔尔: ['QR'],
  土耳其: ['TK'],
  英国: ['BA'],
  法国: ['AF'],
  德国: ['LH'],
  荷兰: ['KL'],
  瑞士: ['LX'],
  芬兰: ['AY'],
  西班牙: ['IB'],
  美国: ['UA', 'DL'],
  加拿大: ['AC'],
  澳大利亚: ['QF'],
  新西兰: ['NZ'],
};

/** Airports where passengers change planes, with the airline that flies to and from them. */
const hubs = [
  ['ICN', 'KE'],
  ['HKG', 'CX'],
  ['NRT', 'NH'],
  ['SIN', 'SQ'],
  ['PEK', 'CA'],
  ['CAN', 'CZ'],
  ['TAO', 'MU'],
  ['BKK', 'TG'],
  ['DXB', 'EK'],
  ['IST', 'TK'],
  ['FRA', 'LH'],
] as const;

const airportOf = new Map(airports.map(airport => [airport.code, airport]));

export interface Leg {
  flightNo: string;
  airline: string;
  operatedBy?: { airline: string; flightNo: string };
  from: Airport;
  to: Airport;
  /** Departure and arrival in milliseconds since 1970. */
  departs: number;
  arrives: number;
  planeType: string;
  stops: { stayTime: number; cityName: string }[];
}

const flyingMinutes = (from: Airport, to: Airport): number =>
  Math.ceil((40 + kilometres(from, to) / 13.6) / 5) * 5;
const largePlanes = ['333', '359', '789', '77W'];
const smallPlanes = ['321', '32N', '738'];

/** Makes one flight that leaves at `departs`, with a stopover if `stop` is given. */
function legOf(
  flight: Pick<Leg, 'flightNo' | 'airline' | 'from' | 'to'>,
  departs: number,
  stop?: Airport,
): Leg {
  const { from, to } = flight;
  const stay = 70;
  const minutes = stop ? flyingMinutes(from, stop) + stay + flyingMinutes(stop, to) : flyingMinutes(from, to);
  const planes = kilometres(from, to) > 3000 ? largePlanes : [...smallPlanes, largePlanes[0]];
  return {
    ...flight,
    departs,
    arrives: departs + minutes * 60_000,
    planeType: pick(planes, flight.flightNo),
    stops: stop ? [{ stayTime: stay, cityName: stop.cityName }] : [],
  };
}

const regionOf = (airport: Airport): string => airport.countryNameCnShort ?? '';

/** Hubs at which passengers between these airports can change planes without a long detour. */
function hubsBetween(from: Airport, to: Airport) {
  const distance = kilometres(from, to);
  return hubs
    .map(([code, airline]) => ({ hub: airportOf.get(code)!, airline }))
    .filter(({ hub }) => hub.cityCode !== from.cityCode && hub.cityCode !== to.cityCode)
    .map(found => ({ ...found, way: kilometres(from, found.hub) + kilometres(found.hub, to) }))
    .filter(({ way, hub }) => way < distance * 1.45 + 300 && kilometres(from, hub) > 250)
    .sort((one, next) => one.way - next.way)
    .slice(0, 4);
}

/** Returns the flight as a partner airline sells it, under that airline's own flight number. */
const shared = (leg: Leg, airline: string): Leg => ({
  ...leg,
  airline,
  flightNo: `${airline}7${leg.flightNo.slice(-3)}`,
  operatedBy: { airline: leg.airline, flightNo: leg.flightNo },
});

/**
 * All trips from one city to another that start on this day. Each trip is a list of its flights: one flight,
 * or two with a change of planes. Trips are computed from the cities and the date, so every search finds the
 * same ones. Four direct flights have numbers that end with 6 to 9. Booking them simulates a failure, such as
 * a higher price (`simulatedFailures` in offers.ts).
 */
export function waysOf(fromCity: string, toCity: string, day: string): Leg[][] {
  const starts = airports.filter(airport => airport.cityCode === fromCity);
  const ends = airports.filter(airport => airport.cityCode === toCity);
  if (!starts.length || !ends.length || fromCity === toCity) return [];
  const distance = kilometres(starts[0], ends[0]);
  const airlines = [...new Set([starts[0], ends[0]].flatMap(end => homeAirlinesOf[regionOf(end)] ?? []))];
  const count = !airlines.length ? 0 : distance < 4500 ? 12 : distance < 9500 ? 9 : 6;
  const shift = pseudoRandom(fromCity, toCity);
  const stop = hubsBetween(starts[0], ends[0]).find(({ hub }) => regionOf(hub) === '中国')?.hub;
  const direct = Array.from({ length: count }, (_, index) => {
    const airline = airlines[index % airlines.length];
    const firstFailing = count - 5;
    const isOvernight = index === count - 1;
    const isFailing = index >= firstFailing && index < firstFailing + 4;
    const digit = isFailing ? 6 + index - firstFailing : isOvernight ? 5 : 1 + (index % 5);
    const flightNo = `${airline}${10 + (shift % 80)}${index % 10}${digit}`;
    const minute = isOvernight ? 1415 : 430 + Math.round((index * (880 / count)) / 5) * 5;
    const from = pick(starts, flightNo, 'from');
    const time = instantAt(from, `${day} 00:00`) + minute * 60_000;
    const leg = legOf(
      { flightNo, airline, from, to: pick(ends, flightNo, 'to') },
      time,
      index === 1 ? stop : undefined,
    );
    const partner = airlines.find(one => one !== airline);
    return index === 2 && partner ? shared(leg, partner) : leg;
  });
  const changes = hubsBetween(starts[0], ends[0]).map(({ hub, airline }, index) => {
    // The second trip with a change of planes (`index` 1) begins with a flight of another airline, so that
    // the app also gets trips with two airlines.
    const first = index === 1 ? (airlines.find(one => one !== airline) ?? airline) : airline;
    const [from, to] = [pick(starts, airline, 'from'), pick(ends, airline, 'to')];
    const number = 20 + (shift % 70);
    const start = instantAt(from, `${day} 00:00`) + (465 + index * 195) * 60_000;
    const one = legOf({ flightNo: `${first}${number}${index}1`, airline: first, from, to: hub }, start);
    const wait = 95 + (pseudoRandom(hub.code, toCity) % 40) * 5;
    const next = { flightNo: `${airline}${number}${index}2`, airline, from: hub, to };
    return [one, legOf(next, one.arrives + wait * 60_000)];
  });
  return [...direct.map(leg => [leg]), ...changes].sort((one, next) => one[0].departs - next[0].departs);
}

const endOf = (airport: Airport, time: number): IntFlightEnd => {
  const [date, clock] = localTime(airport, time).split(' ');
  return {
    airportCode: airport.code,
    airportName: airport.name,
    cityName: airport.cityName,
    terminal: `T${1 + (pseudoRandom(airport.code) % 3)}`,
    date,
    time: clock,
  };
};

export const cabins = {
  Y: { bunkName: '经济舱', bunkCode: 'M', pieces: 1, factor: 1 },
  W: { bunkName: '超级经济舱', bunkCode: 'W', pieces: 2, factor: 1.6 },
  C: { bunkName: '商务舱', bunkCode: 'J', pieces: 2, factor: 3.3 },
  F: { bunkName: '头等舱', bunkCode: 'F', pieces: 3, factor: 5.2 },
} as const;
export type Cabin = keyof typeof cabins;

export function segmentOf(leg: Leg, cabin: Cabin, remainSeats: number): IntFlightSegment {
  const plane = planeTypes.find(({ code }) => code === leg.planeType)!;
  const { airline, operatedBy } = leg;
  const stay = leg.stops.reduce((sum, { stayTime }) => sum + stayTime, 0);
  const flown = operatedBy?.airline ?? airline;
  return {
    departure: endOf(leg.from, leg.departs),
    arrival: endOf(leg.to, leg.arrives),
    duration: (leg.arrives - leg.departs) / 60_000 - stay,
    stops: leg.stops,
    remainSeats,
    bunkType: cabin,
    bunkName: cabins[cabin].bunkName,
    marketingAirlineCode: airline,
    marketingAirlineName: airlineNames.get(airline)!,
    flightNo: leg.flightNo,
    codeShare: !!operatedBy,
    operatingAirlineCode: flown,
    operatingAirlineName: airlineNames.get(flown),
    operatingFlightNo: operatedBy?.flightNo ?? leg.flightNo,
    aircraftType: { aircraftTypeCode: plane.code!, aircraftTypeName: plane.name!, planeType: plane.type },
    markingAirlineAlliances: alliancesOf(airline),
    operatingAirlineAlliances: alliancesOf(flown),
    baggage: {
      adtBaggageAllowance: {
        baggageAllowance: { allowedPieces: cabins[cabin].pieces, allowedWeight: 23, allowedWeightUnit: 'KG' },
        handBaggageAllowance: { allowedPieces: 1, allowedWeight: 8, allowedWeightUnit: 'KG' },
      },
    },
  };
}

/** Fare and taxes of one adult, in yuan. */
export function priceOf(legs: readonly Leg[], cabin: Cabin) {
  const distance = kilometres(legs[0].from, legs[legs.length - 1].to);
  const demand = 0.75 + (pseudoRandom(legs[0].flightNo, legs[0].departs, 'demand') % 60) / 100;
  const direct = legs.length > 1 || legs[0].stops.length ? 0.85 : 1;
  return {
    ticketFee: Math.round(((620 + distance * 0.4) * demand * direct * cabins[cabin].factor) / 10) * 10,
    taxFee: 180 * legs.length + Math.round(distance * 0.06) + (pseudoRandom(legs[0].flightNo) % 50),
  };
}

/** The fees for refunds and changes of a ticket at this fare and in this cabin. */
export function penaltyOf(ticketFee: number, cabin: Cabin) {
  const isCheap = cabin === 'Y';
  const share = (part: number) => Math.round((ticketFee * part) / 10) * 10;
  const rule = (before: number, after: number, mayBeLate: boolean) => ({
    beforeDeparture: { allowed: true, amount: share(before) },
    noShowBeforeDeparture: { allowed: mayBeLate, amount: mayBeLate ? share(after) : 0 },
    afterDeparture: { allowed: mayBeLate, amount: mayBeLate ? share(after) : 0 },
    noShowAfterDeparture: { allowed: mayBeLate, amount: mayBeLate ? share(after) : 0 },
  });
  return {
    adtPenalty: {
      returnPenalty: isCheap ? rule(0.4, 0, false) : rule(0.1, 0.3, true),
      changePenalty: isCheap ? rule(0.25, 0.5, true) : rule(0.05, 0.2, true),
    },
  };
}
