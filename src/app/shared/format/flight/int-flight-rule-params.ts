import type { BunkInfo, BunkPolicy, FlightInfo } from '@app/flight/shared/flight-records';

type RuledBunk = Pick<BunkInfo, 'bunkCode' | 'adultPrice'>;

function prepareParamsForBooking(
  airlineCode: string,
  departure: Pick<FlightInfo['departure'], 'dateTime'>,
  bunk: RuledBunk,
) {
  return {
    airlineCode,
    bunkCode: bunk.bunkCode,
    departureDate: departure.dateTime.split(' ')[0],
    extraInfo: bunk.adultPrice?.extraInfo,
  };
}

/**
 * Creates the requests for the rules of an international fare. Only `prepareParamsForDetail` creates no
 * request: it takes the rules from `policy` and renames their fields.
 */
export const IntFlightRuleParams = {
  prepareParams: (flight: Pick<FlightInfo, 'airline' | 'departure'>, bunk: RuledBunk) => ({
    ...prepareParamsForBooking(flight.airline, flight.departure, bunk),
    psgType: 'Adult',
  }),

  prepareParamsForBooking,

  prepareParamsForDetail: (policy: BunkPolicy | null | undefined) => ({
    refundRule: policy?.returnPolicy,
    reissueRule: policy?.changePolicy,
    endorse: policy?.changeAllowed,
    freeBaggageDesc: policy?.freeBaggageDesc,
  }),
};
