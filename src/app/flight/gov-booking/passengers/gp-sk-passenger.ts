import { DocType } from '@app/core/constants';
import type { FrequentTraveller } from '@app/people/records';
import { isChineseNameDoc } from '@app/shared/format/documents/traveller-documents';
import { isOverBy, validFirst } from '@app/shared/format/documents/valid-documents';
import { nameOf } from '@app/shared/format/names/passenger-names';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import {
  type PassengerVisit,
  documentFieldsOf,
  gpSkPassengerDemands,
  missingItemsOf,
  passengerKindsOf,
} from '../../booking/passenger-rules';

/** A traveller on file, with the last identity check of this visit. */
export type GpSkTraveller = FrequentTraveller & Pick<GpSkFlightPassenger, 'verifyResult'>;

/** Whoever has a passport flies on it, all others on the ID card, as does who has a passport that has run out. */
export function prefersChineseName({ docs, surnameCn }: FrequentTraveller, departureDate: string): boolean {
  if (!docs?.length) return !!surnameCn;
  const passports = docs.filter(({ docType }) => docType === DocType.passport);
  const hasCard = docs.some(({ docType }) => docType === DocType.idCard);
  return !passports.length || (hasCard && passports.every(passport => isOverBy(departureDate, passport)));
}

/** A traveller as passenger, still to be checked. A document that was checked is the one to fly on. */
export function gpSkPassengerOf(
  traveller: GpSkTraveller,
  isChinese: boolean,
  departureDate: string,
): GpSkFlightPassenger {
  const { verifyResult, docs, nationality } = traveller;
  const kind = verifyResult?.docType ?? (isChinese ? DocType.idCard : DocType.passport);
  const doc = validFirst(docs, departureDate).find(({ docType }) => docType === kind);
  return {
    ...traveller,
    wasEmployee: false,
    ...documentFieldsOf(doc),
    verifyStatus: verifyResult?.verifyStatus,
    passengerName: doc
      ? nameOf(traveller, isChineseNameDoc(doc.docType, nationality))
      : nameOf(traveller, true) || nameOf(traveller, false),
  };
}

/** The passenger with kinds and texts that fit this visit. */
export function checkedGpSkPassenger(
  passenger: GpSkFlightPassenger,
  visit: PassengerVisit,
): GpSkFlightPassenger {
  const missing = missingItemsOf(passenger, gpSkPassengerDemands, visit, false);
  return {
    ...passenger,
    ...passengerKindsOf(passenger.birthday, visit.departureDate),
    errors: missing.join(','),
  };
}
