/*
 * Checks which record supplies fares and taxes, how they add up to a total, and when a fare is
 * missing. Most cases override parts of `roundTrip`, or build a small trip and pass it through
 * `faresOf` first.
 */
import type { FlightBunkFares } from './booking-records';
import { faresOf, feeDetailsOf, isFareMissing, totalFeeOf } from './fees';
import type { FlightRouteInfo } from './flight-records';

const tax = (airportFee: number, oilFee = 0) => ({ airportFee, oilFee });
/**
 * The printed fare is 100 yuan higher, so a total that used it by mistake would fail.
 */
const fare = (factBunkPrice: number) => ({ factBunkPrice, bunkPrice: factBunkPrice + 100 });

/**
 * In each list, the position is the route. One adult pays 500 + 50 on the way out and 600 + 50 +
 * 10 on the way back, so two pay 2420.
 */
const roundTrip: FlightBunkFares = {
  adult: [fare(500), fare(600)],
  child: [],
  infant: [],
  adultTax: [tax(50), tax(50, 10)],
  childTax: [tax(0), tax(0, 5)],
  infantTax: [tax(0), tax(0)],
  adultCount: 2,
  childCount: 0,
  infantCount: 0,
};

// Service fees add (20 + 20) x 2 = 80 to the 2420, and an insurance of 30 adds 30 x 2 flights x 2
// adults = 120. The infant adds 50 + 60 in fares and 40 in service fees. The case in cents needs
// exact sums, as 0.1 + 0.2 isn't 0.3 in floating point.
it.each<[string, Partial<FlightBunkFares>, number, (number | string)[], number]>([
  ['no passengers', { adultCount: 0 }, 30, [20, 20], 0],
  ['two adults', {}, 0, [], 2420],
  ['two adults with service fees, one of them sent as text', {}, 0, [20, '20'], 2500],
  ['two adults with an insurance for each flight', {}, 30, [20, 20], 2620],
  [
    'two adults and a child',
    { child: [fare(250), fare(300)], childCount: 1 },
    0,
    [20, 20],
    2500 + 550 + 5 + 40,
  ],
  [
    'two adults and an infant, whose service fee counts too',
    { infant: [fare(50), fare(60)], infantCount: 1 },
    0,
    [20, 20],
    2650,
  ],
  [
    'fares in cents, without rounding errors',
    { adult: [fare(0.1), fare(0.2)], adultTax: [tax(0), tax(0)], adultCount: 1 },
    0,
    [],
    0.3,
  ],
])('the total for %s', (_who, change, insurance, serviceFees, total) => {
  expect(totalFeeOf({ ...roundTrip, ...change }, insurance, serviceFees)).toBe(total);
});

// Taxes of 0 in the flight record count as missing for adults: the third case falls back to the
// cabin, 500 + 50 + 40 = 590.
it.each([
  ['the flight record', { adultTax: tax(50, 20) }, tax(60, 30), 570],
  ['the cabin record, if the flight record has none', {}, tax(50, 40), 590],
  ['the cabin record, if those of the flight record are 0', { adultTax: tax(0) }, tax(50, 40), 590],
  ['neither record if both have none', {}, {}, 500],
])('an adult pays the taxes of %s', (_who, flightInfo, taxes, total) => {
  const trip = { flightInfo, bunk: { adultPrice: { ...fare(500), ...taxes } } } as FlightRouteInfo;
  expect(totalFeeOf({ ...faresOf([trip]), adultCount: 1 }, 0)).toBe(total);
});

// Unlike for adults, a `childTax` record on the flight is final even if it is 0 or empty, which
// leaves the bare fare of 250. Only without that record does the fare's own oil fee count, 250 +
// 30 = 280.
it.each([
  ['the flight', { adultTax: tax(50, 40), childTax: tax(0, 20) }, 270],
  // The flight's record says that children pay no airport fee and no oil fee. So the oil fee of 30 yuan in
  // the record of the child's fare is ignored.
  ['the flight, though it is nothing', { adultTax: tax(50, 40), childTax: tax(0) }, 250],
  ['the flight, though its record is empty', { adultTax: tax(50, 40), childTax: {} }, 250],
  ['the fare, where the flight has none', {}, 280],
  ['the fare, where the flight has only those of adults', { adultTax: tax(50, 40) }, 280],
])('a child pays the taxes that %s names', (_who, flightInfo, total) => {
  const trip = { flightInfo, bunk: { adultPrice: fare(500) } } as FlightRouteInfo;
  const child = [{ ...fare(250), ...tax(0, 30) }];
  expect(totalFeeOf({ ...faresOf([trip]), child, childCount: 1 }, 0)).toBe(total);
});

it('notices a passenger without a fare on one of the routes', () => {
  const withChild = { ...roundTrip, childCount: 1 };
  expect(isFareMissing(roundTrip)).toBe(false);
  expect(isFareMissing(withChild)).toBe(true);
  // One fare covers only the outbound flight, so the child still lacks one for the return.
  expect(isFareMissing({ ...withChild, child: [fare(250)] })).toBe(true);
  expect(isFareMissing({ ...withChild, child: [fare(250), fare(300)] })).toBe(false);
});

it('lists each passenger type on each route, with the fees of one person', () => {
  // The child has no return fare and so must be missing from `back`. The service fee of 30 is the
  // second entry, and stays that of one person although `count` is 2.
  const [, back] = feeDetailsOf({ ...roundTrip, child: [fare(250)], childCount: 1 }, [20, 30]);
  expect(back).toEqual({
    adult: { factBunkPrice: 600, bunkPrice: 700, airportFee: 50, oilFee: 10, serviceFee: 30, count: 2 },
  });
});
