import { type OrderFingerprint, type WantedTrip, namesOfOne } from '@app/booking/order-fingerprint';
import type { OrderInvoice } from '@app/invoice/records';
import type { PersonName } from '@app/people/records';
import type { HotelBookingGuest, HotelOrderContact, HotelPlaceOrderRequest } from '../../order-records';
import type { GuestSlots } from '../guest-slots';
import { HotelPlaceOrderUtils } from '../hotel-place-order-utils';

/** Optional fields of the order request. */
export interface OrderExtras {
  invoice?: OrderInvoice;
  /** The user's text for the organisation's custom field. Only if the organisation has such a field. */
  customizeData?: string;
}

/** The values of the booking form. */
export interface HotelBookingForm extends OrderExtras {
  isOnBusiness: boolean;
  guests: GuestSlots<HotelBookingGuest>;
  pricingResultId: string;
  contact: HotelOrderContact;
  latestArrivalTime?: string;
  specialNotes: string;
}

/**
 * The fields for the invoice and the organisation's custom field, in requests for domestic and international
 * hotels.
 */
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

/**
 * The stay and the guests of this booking. The app compares them with earlier orders, so that the user
 * doesn't book the same stay twice.
 */
export const fingerprintOf = (
  hotel: WantedTrip['hotel'],
  guests: readonly PersonName[],
): OrderFingerprint => ({
  trip: { hotel },
  people: guests.map(namesOfOne),
});
