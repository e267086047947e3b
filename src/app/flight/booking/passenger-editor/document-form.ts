import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { AppRegex, DocType } from '@app/core/constants';
import type { TravellerDoc } from '@app/people/records';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { DocRules } from '@app/shared/format/documents/doc-rules';
import { DocValidators } from '@app/shared/format/documents/doc-validators';
import { factsOfNumber } from '@app/shared/format/documents/traveller-documents';
import {
  type DocHolder,
  docOfKind,
  docWithNumberOrKind,
  expiryForNumber,
  isNumberFixed,
} from '@app/shared/format/documents/travel-document';
import { required } from '@app/shared/format/forms/blanks';
import type { FlightPassenger } from '../../shared/booking-records';

/**
 * A document of a passenger. `isAdd` marks one that the user typed into the booking; all others come from the
 * gateway.
 */
export type PassengerDoc = TravellerDoc & { isAdd?: boolean };

/** The passenger, or the traveller on file, whom the user edits. */
export type EditedPerson = Pick<
  FlightPassenger,
  'docType' | 'docNo' | 'docExpiredDate' | 'nationality' | 'birthday' | 'gender' | 'mobile'
>;

const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

export interface DocumentRules {
  readonly docs: readonly PassengerDoc[];
  readonly holder?: DocHolder;
  /**
   * Whether the user may also edit the numbers of documents on file, not only of those typed into this
   * booking.
   */
  readonly canCorrect: boolean;
  /** Checks whether a passenger with this birthday may fly. */
  readonly checkBirthday?: ValidatorFn;
  /** "YYYY-MM-DD" of the last flight: the document has to be valid until then. */
  readonly lastDay?: string;
}

export function newDocumentForm() {
  return new FormGroup({
    docType: text(required),
    docNo: text(required),
    docExpiredDate: text(),
    nationality: text(),
    birthday: text(),
    gender: text(),
    mobile: text(Validators.pattern(AppRegex.mobile)),
  });
}
export type DocumentForm = ReturnType<typeof newDocumentForm>;

/**
 * Fills in the passenger's stored document of the chosen kind, and requires the fields that this kind needs.
 */
export function applyKind(form: DocumentForm, rules: DocumentRules): void {
  const { docs, holder, canCorrect, checkBirthday, lastDay = '' } = rules;
  const { docType, docNo, birthday, docExpiredDate } = form.controls;
  DocRules.applyDocFieldRules(form, docType.value);
  // The birthday is checked only while its field is visible: the user couldn't correct a hidden one.
  if (checkBirthday && DocRules.isDocFieldVisible(docType.value, 'birthday')) {
    birthday.addValidators(checkBirthday);
  }
  birthday.updateValueAndValidity();
  if (DocRules.isDocFieldVisible(docType.value, 'docExpiredDate')) {
    docExpiredDate.addValidators(DocValidators.validOn(lastDay));
  }
  const stored = docOfKind(docs, docType.value, lastDay, holder);
  if (isNumberFixed(stored, lastDay) && !canCorrect) docNo.disable();
  else docNo.enable();
  form.patchValue({
    docNo: stored?.docNo ?? '',
    docExpiredDate: DateUtils.getYearMmDd(stored?.expiredDate),
    nationality: '',
  });
}

/**
 * Fills in what the document number contains. For an ID card, that is the birthday and the gender. The
 * number of a foreigner's residence card can contain the birthday, too. It is used only if the passenger's
 * birthday isn't known yet.
 */
export function fillFromDocNo(form: DocumentForm, known: EditedPerson): void {
  const { docType, docNo } = form.getRawValue();
  if (DocRules.isIdCardType(docType) || !known.birthday) form.patchValue(factsOfNumber(docType, docNo));
}

/**
 * Fills in the expiry date of the stored document whose number is in the form. The passenger may have several
 * documents of the same kind.
 */
export function fillExpiryDate(form: DocumentForm, { docs }: DocumentRules): void {
  const { docExpiredDate, ...document } = form.getRawValue();
  form.patchValue({ docExpiredDate: expiryForNumber(docs, document, docExpiredDate) });
}

export function fillDocument(form: DocumentForm, person: EditedPerson, rules: DocumentRules): void {
  const { birthday, gender, mobile, docNo } = person;
  const docType = person.docType || DocType.idCard;
  form.patchValue({
    docType,
    birthday: DateUtils.getYearMmDd(birthday),
    gender: gender ?? '',
    mobile: mobile ?? '',
  });
  applyKind(form, rules);
  if (person.docType) {
    const isNationalityVisible = DocRules.isDocFieldVisible(docType, 'nationality');
    form.patchValue({
      nationality: (isNationalityVisible && person.nationality) || '',
      // `applyKind` has filled in the first document of this kind. The passenger may use another one.
      ...(docNo && { docNo, docExpiredDate: DateUtils.getYearMmDd(person.docExpiredDate) }),
    });
  }
  fillFromDocNo(form, person);
}

/** Returns the form's values. If the form hides the nationality, the known one is kept. */
export function documentOf(form: DocumentForm, known: EditedPerson): EditedPerson {
  const fields = form.getRawValue();
  const isNationalityVisible = DocRules.isDocFieldVisible(fields.docType, 'nationality');
  return {
    ...fields,
    nationality: isNationalityVisible ? fields.nationality : known.nationality,
    docExpiredDate: fields.docExpiredDate || undefined,
  };
}

/**
 * Returns the passenger's documents after the user has filled in the form. The document from the form
 * replaces one of its kind that was typed earlier for this booking, or one on file that expires before the
 * last flight or has a mistake in its number. Any other document on file never changes.
 */
export function withTypedDocument(
  docs: readonly PassengerDoc[],
  { docType = '', docNo, docExpiredDate }: EditedPerson,
  lastDay: string,
): PassengerDoc[] {
  const typed = { docType, docNo, expiredDate: docExpiredDate, isAdd: true };
  const stored = docWithNumberOrKind(docs, { docType, docNo }, lastDay);
  if (!stored) return [...docs, typed];
  if (isNumberFixed(stored, lastDay)) return [...docs];
  return docs.map(doc => (doc === stored ? { ...doc, ...typed } : doc));
}
