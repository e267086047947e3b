import { DocType } from '@app/core/constants';
import type { FrequentTraveller, TravellerDoc } from '@app/people/records';
import { domesticFlightDocRequirements } from '@app/shared/format/documents/domestic-flight-doc-requirements';
import { docOfNumber, travelDocument } from '@app/shared/format/documents/travel-document';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import {
  type PassengerContext,
  documentFieldsOf,
  gpSkPassengerRequirements,
  missingItemsOf,
  passengerKindsOf,
  ticketName,
} from '../../booking/passenger-rules';

/** A traveller on file, with the document that was last edited in this booking and its identity check. */
export type GpSkTraveller = FrequentTraveller & Pick<GpSkFlightPassenger, 'verifyResult'>;

/** Travellers with a passport fly on it, all others on their ID card. */
const passportFirst = [[DocType.passport], [DocType.idCard]];

/** The document that the editor has returned, as it is now on file; otherwise the one to start with. */
function documentOf(traveller: GpSkTraveller, lastDay: string): TravellerDoc | undefined {
  const { docs, verifyResult } = traveller;
  return verifyResult?.docType
    ? docOfNumber(docs, verifyResult, lastDay)
    : travelDocument(docs, traveller, domesticFlightDocRequirements(lastDay, passportFirst));
}

/** Turns a traveller into a passenger, who isn't checked yet. */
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

/** The passenger with the fare type and error texts for this trip. */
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
