import type { OrderListItem } from '@app/mine/orders/records';
import { groupBy } from '@app/shared/format/group-by';

export interface CityGroup {
  arrivalCity: string;
  list: OrderListItem[];
}
export interface DateGroup {
  /** As the server sends it, with the time of day where there is one. */
  departureTime: string;
  list: CityGroup[];
}
interface Trip {
  departureTime: string;
  arrivalCity: string;
}

/** When and where an order leads; nothing for an order that has no card. */
export function tripOf({ bizType, flight, train, hotel, commonOrder }: OrderListItem): Trip | undefined {
  switch (bizType) {
    case 'Flight':
    case 'IntFlight':
      return firstLeg(flight);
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

/** The time line: one group for each departure text, the earliest first, and in it one for each city. */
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
