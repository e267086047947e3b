/*
 * Checks which flights and cabins filterForChange offers for one fixed ticket. Flights are written
 * as short texts, and a cabin's text is also its id, so a case can state its expected result as a
 * list of such texts.
 */
import type { FlightInfo } from '../shared/flight-records';
import type { FlightOrderSegment } from '../shared/order-records';
import { filterForChange } from './change-restriction';

/**
 * Sets the limits for the cases: airline MU, a price floor of 800, and cabin K on MU5101 as the
 * fare the passenger already has.
 */
const ticket = {
  airline: 'MU',
  flightNo: 'MU5101',
  departureDateTime: '2027-01-04 08:00:00',
  bunkPrice: { factBunkPrice: 800, bunkCode: 'K' },
} as FlightOrderSegment;

/**
 * Creates a flight. Each text after the flight number is one of its cabins, such as "K 800 IBEPLUS": the
 * cabin code, the price and the seller.
 */
const flight = (flightNo: string, ...cabins: string[]): FlightInfo => ({
  id: flightNo,
  flightNo,
  airline: flightNo.slice(0, 2),
  airlineName: '',
  departure: { dateTime: '2027-01-04 08:00', airportCode: 'SHA', airportName: '' },
  arrival: { dateTime: '2027-01-04 10:00', airportCode: 'PEK', airportName: '' },
  bunks: cabins.map(cabin => {
    const [bunkCode, price, priceSource] = cabin.split(' ');
    return { id: cabin, bunkCode, bunkType: 'Y', priceSource, adultPrice: { factBunkPrice: Number(price) } };
  }),
});

/**
 * The sellers are in mixed case on purpose, as the filter compares them in upper case.
 */
const mixed = [flight('MU1', 'Y 900 IbePlus'), flight('MU2', 'Y 900 qunar')];

// In the first case V at 700 is below the floor and K at 800 is the ticket's own fare, so L at 800
// remains. The two mixed cases differ only in the flag: judged together, MU1's IbePlus fare
// removes MU2's qunar fare; judged alone, MU2 keeps it.
it.each<[string, FlightInfo[], string, boolean, string[]]>([
  [
    "hide the ticket's own cabin and cheaper ones",
    [flight('MU5101', 'K 800 IBEPLUS', 'L 800 IBEPLUS', 'V 700 IBEPLUS')],
    '2027-01-04',
    false,
    ['L 800 IBEPLUS'],
  ],
  [
    "show the ticket's own cabin on another day",
    [flight('MU5101', 'K 800 IBEPLUS')],
    '2027-01-05',
    false,
    ['K 800 IBEPLUS'],
  ],
  ['hide other airlines', [flight('CA1', 'Y 2000 IBEPLUS')], '2027-01-04', false, []],
  ['hide QUNAR fares if any flight has IBEPLUS fares', mixed, '2027-01-04', false, ['Y 900 IbePlus']],
  [
    'hide QUNAR fares only on flights that have IBEPLUS fares',
    mixed,
    '2027-01-04',
    true,
    ['Y 900 IbePlus', 'Y 900 qunar'],
  ],
])('the flights for a ticket change %s', (_name, flights, day, judgesAlone, cabins) => {
  const offered = filterForChange(flights, ticket, day, judgesAlone);
  expect(offered.flatMap(({ bunks }) => bunks?.map(({ id }) => id))).toEqual(cabins);
});
