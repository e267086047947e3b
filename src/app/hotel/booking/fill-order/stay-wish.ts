import { type NamesOfOne, isForPeople } from '@app/booking/same-people';
import type { OrderListItem } from '@app/mine/orders/records';

/** What the user wants to book, in the words of the order centre. */
export interface StayWish {
  hotelName?: string;
  roomName?: string;
  checkInDate?: string;
  checkOutDate?: string;
  people: readonly NamesOfOne[];
}

const isSameDay = (one = '', other = ''): boolean => one.slice(0, 10) === other.slice(0, 10);

/** The same room for the same nights and guests. */
export const isOrderOf = ({ hotel }: OrderListItem, wish: StayWish): boolean =>
  !!hotel &&
  hotel.hotelNameCn === wish.hotelName &&
  hotel.roomTypeNameCn === wish.roomName &&
  isSameDay(hotel.checkInDate, wish.checkInDate) &&
  isSameDay(hotel.checkOutDate, wish.checkOutDate) &&
  isForPeople(hotel.travellers, wish.people);
