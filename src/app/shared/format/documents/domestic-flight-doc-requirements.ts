import { DocType } from '@app/core/constants/documents';
import { ticketNameOf } from '../names/passenger-names';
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
 * The documents for a domestic flight. Holders of a permit for the mainland can't fly on their passport.
 * `usual` has the kinds that all others use, the preferred ones first.
 */
export const domesticFlightDocRequirements = (
  day: string,
  usual: DocRequirements['kinds'] = [[DocType.idCard, DocType.passport]],
): DocRequirements => ({
  day,
  kinds: [permits, ...usual, others],
  refuses: (docType, { nationality, birthday }, departureDate) =>
    !!getDocTypeError({
      docType,
      // Where the editor hides the nationality, the user couldn't correct it.
      nationality: isDocFieldVisible(docType, 'nationality') ? nationality : undefined,
      birthday,
      departureDate,
    }),
  isNamed: ({ docType }, holder) => !!ticketNameOf(holder, isChineseNameDoc(docType, holder.nationality)),
});
