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
 * Creates the requests for the rules of an international fare. `prepareParamsForDetail` requests nothing: it
 * converts rules that the app already has to the fields that it shows.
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
