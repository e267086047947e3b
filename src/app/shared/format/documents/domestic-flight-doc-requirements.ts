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
 * For flights at home. Whoever has a permit to come to the mainland can't fly on the passport; `usual` tells what all
 * others take first.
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
      // Where the editor doesn't ask for it, nobody could mend it.
      nationality: isDocFieldVisible(docType, 'nationality') ? nationality : undefined,
      birthday,
      departureDate,
    }),
  isNamed: ({ docType }, holder) => !!ticketNameOf(holder, isChineseNameDoc(docType, holder.nationality)),
});
