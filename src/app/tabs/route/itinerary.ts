import type { ListedFlight, OrderListItem } from '@app/mine/orders/records';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { groupBy } from '@app/shared/format/group-by';

export interface CityGroup {
  arrivalCity: string;
  list: OrderListItem[];
}
export interface DateGroup {
  /** Departure time as the gateway sends it. For some orders it is only a date. */
  departureTime: string;
  list: CityGroup[];
}
interface Trip {
  departureTime: string;
  arrivalCity: string;
}

/** Time and city by which the itinerary groups an order. Undefined for orders that it doesn't show. */
export function tripOf({ bizType, flight, train, hotel, commonOrder }: OrderListItem): Trip | undefined {
  switch (bizType) {
    case 'Flight':
      return firstLeg(flight);
    case 'IntFlight':
      return flight && { ...firstLeg(flight)!, arrivalCity: destinationOf(flight.routes) };
    case 'Train':
      return firstLeg(train);
    case 'Hotel':
    case 'IntHotel':
      return hotel && { departureTime: hotel.checkInDate ?? '', arrivalCity: hotel.cityName ?? '' };
    case 'CommonOrder':
      return {
        departureTime: commonOrder?.departureDate ?? '',
        arrivalCity: commonOrder?.cityName ?? '',
      };
    default:
      return undefined;
  }
}

function firstLeg(block?: { routes?: { departureDate: string; arrivalCityName: string }[] }) {
  const leg = block?.routes?.[0];
  return block && { departureTime: leg?.departureDate ?? '', arrivalCity: leg?.arrivalCityName ?? '' };
}

/**
 * Destination of an international trip: the first city where the traveller stays for a day. If there is none,
 * the city with the longest stay.
 */
function destinationOf(legs: readonly ListedFlight[] = []): string {
  const start = legs[0]?.departureCityName;
  const stays = legs.map(({ arrivalCityName: city, departureDate, arrivalDate }, index) => {
    const next = legs.at(index + 1);
    // Hours in the last city. No flight leaves it, so the stay counts as endless. But if the trip ends where
    // it started, the last city is home and can't be the destination.
    const atTheEnd = city === start ? 0 : Infinity;
    return {
      city,
      hours: next ? dayjs(next.departureDate).diff(arrivalDate || departureDate, 'hour') : atTheEnd,
    };
  });
  const longest = Math.max(...stays.map(({ hours }) => hours));
  return stays.find(({ hours }) => hours >= Math.min(24, longest))?.city ?? '';
}

/**
 * Groups the orders by departure time, earliest first. Each of these groups is divided again by destination.
 */
export function groupRouteByDate(orders: readonly OrderListItem[]): DateGroup[] {
  const trips = orders.flatMap(order => {
    const trip = tripOf(order);
    return trip ? [{ ...trip, order }] : [];
  });
  trips.sort((one, next) => one.departureTime.localeCompare(next.departureTime));
  return [...groupBy(trips, trip => trip.departureTime)].map(([departureTime, sameTime]) => ({
    departureTime,
    list: [...groupBy(sameTime, trip => trip.arrivalCity)].map(([arrivalCity, sameCity]) => ({
      arrivalCity,
      list: sameCity.map(({ order }) => order),
    })),
  }));
}
