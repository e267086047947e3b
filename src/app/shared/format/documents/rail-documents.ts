import { DocType } from '@app/core/constants/documents';
import type { TravellerDoc } from '@app/people/records';

// The code of the home return permit (回乡证) in train bookings. Everywhere else the same code means another
// document: the permit with which mainlanders visit Hong Kong and Macao.
const railCode = DocType.hKMAPassCard;

/**
 * Converts the codes of a traveller's documents to those of train bookings. Leaves out the permit with which
 * mainlanders visit Hong Kong and Macao, because train bookings use its code for another document.
 */
export const railDocs = (docs: readonly TravellerDoc[] | null | undefined): TravellerDoc[] =>
  (docs ?? [])
    .filter(({ docType }) => docType !== railCode)
    .map(doc => (doc.docType === DocType.homeReturnCard ? { ...doc, docType: railCode } : doc));

/** Converts the railways' code for a kind of document to the code used in the rest of the app. */
export const kindOfRailDoc = (docType: string | undefined): string | undefined =>
  docType === railCode ? DocType.homeReturnCard : docType;
