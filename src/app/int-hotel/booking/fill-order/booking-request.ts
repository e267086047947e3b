/*
 * Turns the values of the booking form and the stored offer into the request that places the
 * order. The guests are kept by room, with gaps for places not yet filled, and the gaps are
 * dropped on the way. The kind of trip decides whether department, project and approval go along
 * with each guest.
 */
import { TravelType } from '@app/core/constants/kinds';
import { type OrderExtras, extrasOf } from '@app/hotel/booking/fill-order/booking-request';
import type { Contact } from '@app/people/contact-fields/contact-form';
import type { TravelEmployee } from '@app/people/records';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type {
  IntHotelGuest,
  IntHotelPlaceOrderRequest,
  IntHotelPlaceOrderTraveller,
} from '../../order-records';
import type { IntHotelPlaceOrderData } from '../../records';

/** The guests of each room, with one place for each adult. Places without a guest are undefined. */
export type IntHotelGuestRooms = readonly (readonly (IntHotelGuest | undefined)[])[];

/** The values of the booking form. */
export interface IntHotelBookingForm extends OrderExtras {
  isOnBusiness: boolean;
  rooms: IntHotelGuestRooms;
  contact: Contact;
  specialNotes: string;
}

/**
 * Keeps the order of rooms and places, but loses which room a guest is in. To keep that,
 * placeOrderRequestOf calls it with one room at a time.
 */
export const guestsOfRooms = (rooms: IntHotelGuestRooms): IntHotelGuest[] =>
  rooms.flat().filter(guest => !!guest);

/**
 * True if no guest has the nationality with which the user searched. A guest whose nationality is unknown
 * counts as having it.
 */
export function isOtherNationality(rooms: IntHotelGuestRooms, searched: string): boolean {
  const guests = guestsOfRooms(rooms);
  // One guest with the searched or an unknown nationality makes this false. Without any guests it
  // is true, because every holds for an empty list.
  return guests.every(({ nationality }) => !!nationality && nationality !== searched);
}

function travellerOf(guest: IntHotelGuest, isOnBusiness: boolean): IntHotelPlaceOrderTraveller {
  // The cast only changes the type: a guest without these fields gives undefined values.
  const { departmentId, projectId, approvalId, approvalNo } = guest as TravelEmployee;
  // For a private trip the spread at the end gets false and adds no keys, so the organisation's
  // data is absent rather than undefined.
  return {
    referenceId: guest.id,
    passengerType: 'Adult',
    travellerType: 'Employee',
    name: NameUtils.getName(guest),
    email: guest.email,
    surnameEn: guest.surnameEn ?? undefined,
    givenNameEn: guest.givenNameEn ?? undefined,
    nationality: guest.nationality,
    ...(isOnBusiness && { belongedDeptId: departmentId, projectId, approvalId, approvalNo }),
  };
}

/**
 * Rooms are numbered from 1 by their position: [[undefined, A], [B, undefined]] gives room 1 with
 * A and room 2 with B. A room without guests stays in the list with no travellers, so the numbers
 * of later rooms don't shift.
 */
export function placeOrderRequestOf(
  { detail, ratePlan, context, roomData, roomId }: IntHotelPlaceOrderData,
  { isOnBusiness, rooms, contact, specialNotes, ...extras }: IntHotelBookingForm,
): IntHotelPlaceOrderRequest {
  // The extras are spread first, so a field set below would win over an extra of the same name.
  return {
    ...extrasOf(extras),
    checkInDate: context.checkInDate,
    checkOutDate: context.checkOutDate,
    contact: { name: contact.name, mobile: contact.mobile, email: contact.email },
    identifier: { hotelId: detail.hotelId, ratePlanId: ratePlan.ratePlanId, roomId },
    roomCount: roomData.roomCount,
    rooms: rooms.map((room, index) => ({
      roomId: index + 1,
      travelers: guestsOfRooms([room]).map(guest => travellerOf(guest, isOnBusiness)),
    })),
    specialNotes,
    travelType: isOnBusiness ? TravelType.OnBusiness : TravelType.OnPrivate,
    cityCode: context.cityCode,
  };
}
