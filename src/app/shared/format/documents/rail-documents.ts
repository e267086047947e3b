import { DocType } from '@app/core/constants/documents';
import type { TravellerDoc } from '@app/people/records';

// The railways' code for 回乡证 elsewhere means the permit of mainlanders for Hong Kong and Macao.
const railCode = DocType.hKMAPassCard;

/** The documents on file, with the codes of the railways. */
export const railDocs = (docs: readonly TravellerDoc[] | null | undefined): TravellerDoc[] =>
  (docs ?? [])
    .filter(({ docType }) => docType !== railCode)
    .map(doc => (doc.docType === DocType.homeReturnCard ? { ...doc, docType: railCode } : doc));

/** The usual code for the document of a train ticket. */
export const kindOfRailDoc = (docType: string | undefined): string | undefined =>
  docType === railCode ? DocType.homeReturnCard : docType;
