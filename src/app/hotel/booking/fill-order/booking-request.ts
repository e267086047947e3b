import { type OrderFingerprint, type WantedTrip, namesOfOne } from '@app/booking/order-fingerprint';
import type { OrderInvoice } from '@app/invoice/records';
import type { PersonName } from '@app/people/records';
import type { HotelBookingGuest, HotelOrderContact, HotelPlaceOrderRequest } from '../../order-records';
import type { GuestSlots } from '../guest-slots';
import { HotelPlaceOrderUtils } from '../hotel-place-order-utils';

/** What only some orders have. */
export interface OrderExtras {
  /** Only where the user pays. */
  invoice?: OrderInvoice;
  /** Only where the organisation has a field of its own. */
  customizeData?: string;
}

/** What the form says. */
export interface HotelBookingForm extends OrderExtras {
  isOnBusiness: boolean;
  guests: GuestSlots<HotelBookingGuest>;
  pricingResultId: string;
  contact: HotelOrderContact;
  latestArrivalTime?: string;
  specialNotes: string;
}

/** The same for rooms at home and abroad. */
export const extrasOf = ({ invoice, customizeData }: OrderExtras) => ({
  needInvoice: !!invoice,
  ...(invoice && { invoice: { ...invoice } }),
  ...(customizeData && { customizeData }),
});

export const placeOrderRequestOf = (form: HotelBookingForm): HotelPlaceOrderRequest => ({
  ...HotelPlaceOrderUtils.preparePlaceOrderRequest(
    form.pricingResultId,
    form.contact,
    { isOnBusiness: form.isOnBusiness },
    form.guests,
    form.latestArrivalTime,
    form.specialNotes,
  ),
  ...extrasOf(form),
});

/** What an order is about, in the words of the order centre. */
export const fingerprintOf = (
  hotel: WantedTrip['hotel'],
  guests: readonly PersonName[],
): OrderFingerprint => ({
  trip: { hotel },
  people: guests.map(namesOfOne),
});
