import { DocType } from '@app/core/constants/documents';
import { nameOf } from '../names/passenger-names';
import { getDocTypeError, isChineseNameDoc, isDocFieldVisible } from './traveller-documents';
import type { DocRequirements } from './travel-document';

const permits = [DocType.homeReturnCard, DocType.taiwanCard];
const others = [
  DocType.hKMATWResidenceCard,
  DocType.foreignCard,
  DocType.residenceBooklet,
  DocType.birthCertificate,
];

/**
 * The documents accepted for domestic flights. Travellers from Hong Kong, Macao and Taiwan need their permit
 * for the mainland.
 */
export const domesticFlightDocRequirements = (day: string): DocRequirements => ({
  day,
  kinds: [permits, [DocType.idCard, DocType.passport], others],
  refuses: (docType, { nationality, birthday }, departureDate) =>
    !!getDocTypeError({
      docType,
      // Ignore the nationality if the form doesn't show it for this document: the user couldn't correct it.
      nationality: isDocFieldVisible(docType, 'nationality') ? nationality : undefined,
      birthday,
      departureDate,
    }),
  isNamed: ({ docType }, holder) => !!nameOf(holder, isChineseNameDoc(docType, holder.nationality)),
});
