/*
 * Builds flight segments and offers for tests from short texts. Segments made by `sampleSegment`
 * go into `sampleOffer`, which derives its ids and ticketing airline from them.
 */
import type { AirlineAlliance, IntFlightOffer, IntFlightSegment } from '@app/int-flight/search-records';

/** Creates a flight for tests: "MU501 PVG 09:00 NRT 13:00 Y" is a flight in economy class on 2027-01-12. */
export function sampleSegment(text: string, more: Partial<IntFlightSegment> = {}): IntFlightSegment {
  const [flightNo, from, start, to, end, bunkType = 'Y'] = text.split(' ');
  const place = (airportCode: string, time: string) => ({
    airportCode,
    airportName: airportCode,
    cityName: airportCode,
    date: '2027-01-12',
    time,
  });
  // "MU501" gives "MU", which serves as the airline's code and as its name.
  const airline = flightNo.slice(0, 2);
  // `more` is spread last, so it overrides any default. The duration stays 120 whatever the times
  // in the text say.
  return {
    departure: place(from, start),
    arrival: place(to, end),
    duration: 120,
    stops: [],
    remainSeats: 9,
    bunkType,
    marketingAirlineCode: airline,
    marketingAirlineName: airline,
    flightNo,
    codeShare: false,
    markingAirlineAlliances: [],
    operatingAirlineAlliances: [],
    ...more,
  };
}

/**
 * Needs at least one segment, because the first one names the ticketing airline. Flights MU501 and
 * MU502 give the id "MU501-MU502" and the route id "R-MU501-MU502".
 */
export function sampleOffer(segments: IntFlightSegment[], ticketFee = 1000, taxFee = 100): IntFlightOffer {
  const id = segments.map(({ flightNo }) => flightNo).join('-');
  const { marketingAirlineCode, marketingAirlineName } = segments[0];
  return {
    id,
    route: {
      id: `R-${id}`,
      ticketingAirlineCode: marketingAirlineCode,
      ticketingAirlineName: marketingAirlineName,
      segments,
    },
    price: { adultPrice: { ticketFee, taxFee } },
  };
}

export const alliance = (code: string): AirlineAlliance => ({ code, name: code });
