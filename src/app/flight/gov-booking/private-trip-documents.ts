import { DocType } from '@app/core/constants/documents';
import type { FrequentTraveller, TravellerDoc } from '@app/people/records';
import { domesticFlightDocRequirements } from '@app/shared/format/documents/domestic-flight-doc-requirements';
import { travelDocument } from '@app/shared/format/documents/travel-document';
import { isFromAcrossBorder } from '@app/shared/format/documents/traveller-documents';

const usual: readonly string[] = [DocType.passport, DocType.idCard];
const permits: readonly string[] = [DocType.homeReturnCard, DocType.taiwanCard];
const withPermits = [...permits, ...usual];

/**
 * The kinds of documents for private trips of government users, the preferred ones first. Flights refuse the
 * passports of travellers from Hong Kong, Macao and Taiwan, so these can use their permit for the mainland. A permit
 * among the traveller's documents (`held`) shows where they are from, too: without a nationality on file, the app
 * assumes that a traveller is Chinese.
 */
export const privateTripKinds = (
  nationality: string | undefined,
  held: readonly string[],
): readonly string[] =>
  isFromAcrossBorder(nationality) || held.some(kind => permits.includes(kind)) ? withPermits : usual;

/** Returns the document that a private trip of a government user preselects. */
export const privateTripDocument = (
  { docs, ...traveller }: FrequentTraveller,
  lastDay: string,
): TravellerDoc | undefined =>
  travelDocument(docs, traveller, {
    ...domesticFlightDocRequirements(lastDay),
    kinds: privateTripKinds(
      traveller.nationality,
      (docs ?? []).map(({ docType }) => docType),
    ).map(kind => [kind]),
  });
