import type { OrderListItem } from '@app/mine/orders/records';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { HotelSearchContext } from '../../records';
import type { HotelBookingGuest } from '../order-records';

/** What the user wants to book, as the order centre would tell it. */
export interface StayWish {
  hotelName?: string;
  roomName?: string;
  days: string;
  names: string;
}

const namesOf = (names: readonly string[]): string => names.toSorted().join();
const daysOf = (checkIn = '', checkOut = ''): string => `${checkIn.slice(0, 10)} ${checkOut.slice(0, 10)}`;

export const stayWishOf = (
  { hotel, room, searchParams }: HotelSearchContext,
  guests: readonly HotelBookingGuest[],
): StayWish => ({
  hotelName: hotel?.hotelName,
  roomName: room?.roomName,
  days: daysOf(searchParams?.checkInDate, searchParams?.checkOutDate),
  names: namesOf(guests.map(guest => NameUtils.getName(guest))),
});

export const isOrderOf = ({ hotel }: OrderListItem, wish: StayWish): boolean =>
  !!hotel &&
  hotel.hotelNameCn === wish.hotelName &&
  hotel.roomTypeNameCn === wish.roomName &&
  daysOf(hotel.checkInDate, hotel.checkOutDate) === wish.days &&
  namesOf((hotel.travellers ?? []).map(({ travellerName }) => travellerName)) === wish.names;
