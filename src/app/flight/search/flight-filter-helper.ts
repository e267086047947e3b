import { allPlaneTypesOption } from './flight-constants';

/** The filter items of a flight list. */
export const FlightFilterHelper = {
  getPlaneType(flights: readonly { readonly planeType?: string }[]): { key: string; value: string }[] {
    const types = new Set(flights.map(flight => flight.planeType).filter(type => !!type) as string[]);
    return [{ ...allPlaneTypesOption }, ...[...types].map(type => ({ key: type, value: type }))];
  },
};
