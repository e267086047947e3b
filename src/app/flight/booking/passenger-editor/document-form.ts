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
  docOfNumber,
  endWithNumber,
  isNumberFixed,
} from '@app/shared/format/documents/travel-document';
import { required } from '@app/shared/format/forms/blanks';
import type { FlightPassenger } from '../../shared/booking-records';

/** A document on file; `isAdd` marks one that was typed into the booking. */
export type PassengerDoc = TravellerDoc & { isAdd?: boolean };

/** Whoever is edited: a passenger, or a traveller on file. */
export type EditedPerson = Pick<
  FlightPassenger,
  'docType' | 'docNo' | 'docExpiredDate' | 'nationality' | 'birthday' | 'gender' | 'mobile'
>;

const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

/** What an editor goes by. */
export interface DocumentRules {
  readonly docs: readonly PassengerDoc[];
  /** Whose they are. */
  readonly holder?: DocHolder;
  /** Numbers on file may be typed anew; otherwise only those that were typed into the booking. */
  readonly canCorrect: boolean;
  /** Whether somebody of that age may fly. */
  readonly checkBirthday?: ValidatorFn;
  /** "YYYY-MM-DD" of the last flight: the document has to hold until then. */
  readonly lastDay?: string;
}

/** With this document the passenger flies. */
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

/** Takes over what is on file for another kind of document, and asks for what that kind needs. */
export function applyKind(form: DocumentForm, rules: DocumentRules): void {
  const { docs, holder, canCorrect, checkBirthday, lastDay = '' } = rules;
  const { docType, docNo, birthday, docExpiredDate } = form.controls;
  DocRules.applyDocFieldRules(form, docType.value);
  // A message about a field out of sight would leave the user without a way on.
  if (checkBirthday && DocRules.isDocFieldVisible(docType.value, 'birthday')) {
    birthday.addValidators(checkBirthday);
  }
  birthday.updateValueAndValidity();
  if (DocRules.isDocFieldVisible(docType.value, 'docExpiredDate')) {
    docExpiredDate.addValidators(DocValidators.holdsOn(lastDay));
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

/** The number of an ID card decides, since its fields are out of sight; another only helps where nothing is known. */
export function readNumber(form: DocumentForm, known: EditedPerson): void {
  const { docType, docNo } = form.getRawValue();
  if (DocRules.isIdCardType(docType) || !known.birthday) form.patchValue(factsOfNumber(docType, docNo));
}

/** Of several documents of a kind, the number tells which one is meant: its date comes along. */
export function takeDate(form: DocumentForm, { docs }: DocumentRules): void {
  const { docExpiredDate, ...document } = form.getRawValue();
  form.patchValue({ docExpiredDate: endWithNumber(docs, document, docExpiredDate) });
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
    const isAsked = DocRules.isDocFieldVisible(docType, 'nationality');
    form.patchValue({
      nationality: (isAsked && person.nationality) || '',
      // Of several documents of the kind, another one may be on file first.
      ...(docNo && { docNo, docExpiredDate: DateUtils.getYearMmDd(person.docExpiredDate) }),
    });
  }
  readNumber(form, person);
}

/** What the form says. A field that the kind of document hides keeps what was known. */
export function documentOf(form: DocumentForm, known: EditedPerson): EditedPerson {
  const fields = form.getRawValue();
  const isAsked = DocRules.isDocFieldVisible(fields.docType, 'nationality');
  return {
    ...fields,
    nationality: isAsked ? fields.nationality : known.nationality,
    docExpiredDate: fields.docExpiredDate || undefined,
  };
}

/**
 * The documents on file, with the one of the form. What the gateway has sent stays as it is while it holds; a document
 * typed into this booking follows the form.
 */
export function withTypedDocument(
  docs: readonly PassengerDoc[],
  { docType = '', docNo, docExpiredDate }: EditedPerson,
  lastDay: string,
): PassengerDoc[] {
  const typed = { docType, docNo, expiredDate: docExpiredDate, isAdd: true };
  const stored = docOfNumber(docs, { docType, docNo }, lastDay);
  if (!stored) return [...docs, typed];
  if (isNumberFixed(stored, lastDay)) return [...docs];
  return docs.map(doc => (doc === stored ? { ...doc, ...typed } : doc));
}
