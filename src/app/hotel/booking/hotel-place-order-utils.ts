import { TravelType, TravellerKind } from '@app/core/constants/kinds';
import type { FrequentTraveller } from '@app/people/records';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { HotelSearchContext } from '../records';
import type {
  HotelBookingGuest,
  HotelEmployeeGuest,
  HotelOrderContact,
  HotelPlaceOrderRequest,
  HotelPlaceOrderTraveller,
} from '../order-records';

type Slots = readonly (HotelBookingGuest | undefined)[];

/** Builds the order request from the rooms of the booking form. */
export const HotelPlaceOrderUtils = {
  /**
   * Builds the request. The caller adds the invoice and the value of the field that the organisation has
   * added to its booking forms.
   */
  preparePlaceOrderRequest(
    pricingResultId: string,
    contact: HotelOrderContact,
    { isOnBusiness = false }: HotelSearchContext,
    guests: Slots,
    latestArrivalTime: string | undefined,
    specialNotes: string,
  ): HotelPlaceOrderRequest {
    return {
      needInvoice: false,
      ...(latestArrivalTime && { latestArrivalTime }),
      contact,
      pricingResultId,
      specialNotes,
      travelType: isOnBusiness ? TravelType.OnBusiness : TravelType.OnPrivate,
      travelers: this.getTravelerList(isOnBusiness, guests),
    };
  },

  getTravelerList(onBusiness: boolean, guests: Slots): HotelPlaceOrderTraveller[] {
    return guests
      .filter(guest => !!guest)
      .map(guest =>
        onBusiness
          ? this.getBusinessTravelerList(guest as HotelEmployeeGuest)
          : this.getPrivateTravelerLis(guest),
      );
  },

  getBusinessTravelerList(guest: HotelEmployeeGuest): HotelPlaceOrderTraveller {
    return {
      ...guest,
      travellerType: TravellerKind.Employee,
      name: NameUtils.getName(guest),
      belongedDeptId: guest.departmentId,
      referenceId: guest.id,
    };
  },

  getPrivateTravelerLis(guest: FrequentTraveller): HotelPlaceOrderTraveller {
    return {
      ...guest,
      travellerType: TravellerKind.FrequentTraveller,
      referenceId: guest.id,
      name: NameUtils.getName(guest),
    };
  },

  checkOverrunCannotBook(guests: readonly (HotelEmployeeGuest | undefined)[]): boolean {
    return guests.some(guest => guest?.policyInvalidInfo?.hotelOverrunOption === 'Forbidden');
  },

  /** Checks that each room has a guest, and each guest all data that the organisation requires. */
  checkRoomComplete(slots: Slots): { message: string; complete: boolean } {
    const complete = slots.every(guest => guest && !(guest as HotelEmployeeGuest).invalidMsg);
    return { message: complete ? '' : '请完善入住人信息', complete };
  },
};
