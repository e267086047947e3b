import type { IntHotelRoomData } from '../../records';
import type { IntHotelGuest } from '../../order-records';

/** The places of one room, one for each adult, each empty or with its guest. Children have none. */
export type IntHotelRoomSlots = readonly (IntHotelGuest | undefined)[];
/** What the guest grids show in `rooms`, and what the order is made from. */
export type IntHotelGuestRooms = readonly IntHotelRoomSlots[];

export const emptyRooms = ({ roomCount, adultCount }: IntHotelRoomData): IntHotelGuestRooms =>
  Array.from({ length: roomCount }, () => Array.from({ length: adultCount }, () => undefined));
