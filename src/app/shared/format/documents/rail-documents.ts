import { DocType } from '@app/core/constants/documents';
import type { TravellerDoc } from '@app/people/records';

// The railways know 回乡证 by the code that elsewhere means the permit of mainlanders to Hong Kong and Macao.
const railCode = DocType.hKMAPassCard;

/** The documents on file as the railways know them. */
export const railDocs = (docs: readonly TravellerDoc[] | null | undefined): TravellerDoc[] =>
  (docs ?? [])
    .filter(({ docType }) => docType !== railCode)
    .map(doc => (doc.docType === DocType.homeReturnCard ? { ...doc, docType: railCode } : doc));

/** What everybody else calls the document of a train ticket. */
export const kindOfRailDoc = (docType: string | undefined): string | undefined =>
  docType === railCode ? DocType.homeReturnCard : docType;
