import type { HotelStay, ListedFlight, ListedTrain, OrderListItem } from '@app/mine/orders/records';
import { type NamesOfOne, isForPeople } from './same-people';

/** What tells a trip from others, in the words of the order centre. */
export interface WantedTrip {
  readonly hotel?: Partial<
    Pick<HotelStay, 'hotelNameCn' | 'roomTypeNameCn' | 'checkInDate' | 'checkOutDate'>
  >;
  readonly flight?: { readonly routes: readonly Pick<ListedFlight, 'flightNo' | 'departureDate'>[] };
  readonly train?: {
    readonly routes: readonly Pick<
      ListedTrain,
      'departureStationName' | 'arrivalStationName' | 'departureDate'
    >[];
  };
}

/** A trip for just these people. */
export interface OrderWish {
  readonly trip: WantedTrip;
  readonly people: readonly NamesOfOne[];
}

const dayOf = (moment = ''): string => moment.slice(0, 10);
const minuteOf = (moment = ''): string => moment.slice(0, 16);

/** The same text for an order and for the wish that it came from. */
export const tripTextOf = ({ hotel, flight, train }: WantedTrip): string =>
  [
    hotel && [hotel.hotelNameCn, hotel.roomTypeNameCn, dayOf(hotel.checkInDate), dayOf(hotel.checkOutDate)],
    flight?.routes.map(({ flightNo, departureDate }) => [flightNo, dayOf(departureDate)]),
    train?.routes.map(({ departureStationName, arrivalStationName, departureDate }) => [
      departureStationName,
      arrivalStationName,
      minuteOf(departureDate),
    ]),
  ].join('|');

/** Whether a listed order is the one that the user wants. */
export const isOrderOf = (order: OrderListItem, { trip, people }: OrderWish): boolean =>
  tripTextOf(order) === tripTextOf(trip) &&
  isForPeople((order.hotel ?? order.flight ?? order.train)?.travellers, people);
