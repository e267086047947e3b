import type { FrequentTraveller, TravellerDoc } from '@app/people/records';
import { docWithNumberOrKind } from '@app/shared/format/documents/travel-document';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import {
  type PassengerContext,
  documentFieldsOf,
  gpSkPassengerRequirements,
  missingItemsOf,
  passengerKindsOf,
  ticketName,
} from '../../booking/passenger-rules';
import { privateTripDocument } from '../private-trip-documents';

/**
 * A traveller on file. `verifyResult` contains the document that the user last chose for this traveller in
 * this booking, and the result of the check of the official card.
 */
export type GpSkTraveller = FrequentTraveller & Pick<GpSkFlightPassenger, 'verifyResult'>;

/**
 * Returns the document for this booking: the one that the user chose when they last edited the traveller, or
 * else one on file. `verifyResult` contains the kind and number of the chosen document, and the result of the
 * official card's check.
 */
function documentOf(traveller: GpSkTraveller, lastDay: string): TravellerDoc | undefined {
  const { docs, verifyResult } = traveller;
  return verifyResult?.docType
    ? docWithNumberOrKind(docs, verifyResult, lastDay)
    : privateTripDocument(traveller, lastDay);
}

/** Converts a traveller to a passenger without error texts: `checkedGpSkPassenger` adds them. */
export function gpSkPassengerOf(traveller: GpSkTraveller, lastDay: string): GpSkFlightPassenger {
  const doc = documentOf(traveller, lastDay);
  return {
    ...traveller,
    wasEmployee: false,
    ...documentFieldsOf(doc),
    verifyStatus: traveller.verifyResult?.verifyStatus,
    passengerName: ticketName(traveller, doc),
  };
}

export function checkedGpSkPassenger(
  passenger: GpSkFlightPassenger,
  context: PassengerContext,
): GpSkFlightPassenger {
  const missing = missingItemsOf(passenger, gpSkPassengerRequirements, context, false);
  return {
    ...passenger,
    ...passengerKindsOf(passenger.birthday, context.departureDate),
    errors: missing.join(','),
  };
}
