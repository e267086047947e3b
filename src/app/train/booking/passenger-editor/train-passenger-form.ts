import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { AppRegex, DocType } from '@app/core/constants';
import type { TravellerDoc } from '@app/people/records';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { DocValidationUtils } from '@app/shared/format/documents/doc-validation-utils';
import { DocValidators } from '@app/shared/format/documents/doc-validators';
import { readIdentityCard } from '@app/shared/format/documents/document-numbers';
import {
  docOfKind,
  docWithNumberOrKind,
  docWithNumber,
  expiryForNumber,
  isNumberFixed,
} from '@app/shared/format/documents/travel-document';
import { isFromAcrossBorder } from '@app/shared/format/documents/traveller-documents';
import { required, trimmed } from '@app/shared/format/forms/blanks';
import type { TrainPassenger } from '../../booking-records';
import type { PassengerPolicy } from '../passengers/train-passengers';

const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

export const newPassengerForm = () =>
  new FormGroup({
    passengerName: text(required),
    docType: text(required),
    docNo: text(required),
    country: text(),
    expiredDate: text(),
    birthday: text(required),
    gender: text(required),
    mobile: text(required, Validators.pattern(AppRegex.mobile)),
  });
export type PassengerForm = ReturnType<typeof newPassengerForm>;

const docTypesWithIdNumber: readonly string[] = [DocType.idCard, DocType.hKMATWResidenceCard];
const docTypesWithCheckedNumber: readonly string[] = [
  DocType.passport,
  DocType.homeReturnCard,
  DocType.taiwanCard,
];

/** True if the user can't edit the stored number of this document type. */
export const hasFixedNumber = (passenger: TrainPassenger, kind: string, departureDate: string): boolean =>
  isNumberFixed(docOfKind(passenger.employeeDocs, kind, departureDate, passenger), departureDate);

const lockedFields = ['passengerName', 'gender', 'birthday'] as const;

/** The user can't change the name, gender and birthday that the organisation has stored for an employee. */
export function lockKnownFields({ controls }: PassengerForm, passenger: TrainPassenger): void {
  const { gender, birthday, typedFields = [] } = passenger;
  // A stored record without a gender counts as incomplete. The user then fills in the gender, and can correct
  // the name, too.
  const isKnown = { passengerName: gender && controls.passengerName.value, gender, birthday };
  for (const field of lockedFields) {
    if (isKnown[field] && !typedFields.includes(field)) controls[field].disable();
  }
}

/**
 * Fills in the passenger's Chinese or Latin name, whichever the document needs. Returns a message if the name
 * is missing and only the organisation can add it.
 */
export function applyName(form: PassengerForm, passenger: TrainPassenger, policy: PassengerPolicy): string {
  const { docType, country } = form.getRawValue();
  const { passengerName, inValidDocMsg } = DocValidationUtils.getPassengerNameByDocType(
    docType,
    passenger,
    !!policy.canBookingForOthers,
    false,
    country || passenger.country,
  );
  // If the passenger's record lacks the name, keep the one that the user has typed.
  if (passengerName) form.controls.passengerName.setValue(passengerName);
  // `inValidDocMsg` says that the organisation must add a Chinese name to the employee's record. Passengers
  // who aren't employees are frequent travellers: the user can type their name into the form.
  return passenger.wasEmployee ? inValidDocMsg : '';
}

/**
 * Country of a passport. Empty for Hong Kong, Macao and Taiwan: the railways don't accept their passports.
 */
const railCountryOf = (doc: TravellerDoc | undefined, passenger: TrainPassenger): string => {
  const country = doc?.issueCountry || passenger.nationality || passenger.country;
  return isFromAcrossBorder(country) ? '' : country || '';
};

/** Decides which fields the chosen document type requires, and fills in the stored document of that type. */
export function applyKind(form: PassengerForm, passenger: TrainPassenger, departureDate: string): void {
  const { docType, docNo, country, expiredDate, birthday, gender } = form.controls;
  const kind = docType.value;
  const isIdCard = kind === DocType.idCard;
  const isPassport = kind === DocType.passport;
  const doc = docOfKind(passenger.employeeDocs, kind, departureDate, passenger);

  country.setValidators(isPassport ? required : null);
  if (isPassport) country.setValue(railCountryOf(doc, passenger));
  expiredDate.setValidators(isIdCard ? null : [required, DocValidators.validOn(departureDate)]);
  expiredDate.setValue(DateUtils.getYearMmDd(doc?.expiredDate));
  for (const control of [birthday, gender]) control.setValidators(isIdCard ? null : required);

  const canTypeNumber = !hasFixedNumber(passenger, kind, departureDate);
  docNo.setValidators([
    required,
    ...(docTypesWithIdNumber.includes(kind) ? [DocValidators.idCard] : []),
    ...(canTypeNumber && docTypesWithCheckedNumber.includes(kind) ? [DocValidators.docNo] : []),
  ]);
  docNo.setValue(doc?.docNo ?? '');
  for (const control of [country, expiredDate, birthday, gender]) control.updateValueAndValidity();
}

/** If the typed number belongs to a stored document, fills in its expiry date and country. */
export function fillFromStoredDoc(form: PassengerForm, passenger: TrainPassenger): void {
  const document = form.getRawValue();
  const docs = passenger.employeeDocs ?? [];
  form.patchValue({ expiredDate: expiryForNumber(docs, document, document.expiredDate) });
  const stored = docWithNumber(docs, document);
  if (stored?.docType === DocType.passport) form.patchValue({ country: railCountryOf(stored, passenger) });
}

/** Fills in birthday and gender, which the number of an ID card contains. */
export function fillFromDocNo({ controls }: PassengerForm): void {
  const card = controls.docType.value === DocType.idCard ? readIdentityCard(controls.docNo.value) : null;
  if (!card) return;
  controls.birthday.setValue(card.birthday);
  controls.gender.setValue(card.gender);
}

export function fillForm(form: PassengerForm, passenger: TrainPassenger, departureDate: string): void {
  const { passengerName = '', docType = '', docNo, country, birthday, gender = '', mobile = '' } = passenger;
  form.patchValue({ docType, birthday: DateUtils.getYearMmDd(birthday), gender, mobile, passengerName });
  if (docType) applyKind(form, passenger, departureDate);
  // `applyKind` has filled in the first stored document of this type, but the passenger may use another one.
  if (docType && docNo) form.patchValue({ docNo, expiredDate: DateUtils.getYearMmDd(passenger.expiredDate) });
  if (docType === DocType.passport && country) form.patchValue({ country });
  fillFromDocNo(form);
}

/**
 * Returns the passenger with the values that the user has typed into the form. A newly typed document also
 * gets into `employeeDocs`, so that the editor offers it when it opens again.
 */
export function editedPassenger(
  form: PassengerForm,
  passenger: TrainPassenger,
  departureDate: string,
): TrainPassenger {
  const fields = trimmed(form.getRawValue());
  const { docType, docNo, expiredDate } = fields;
  const docs = passenger.employeeDocs ?? [];
  const stored = docWithNumberOrKind(docs, { docType, docNo }, departureDate, passenger);
  const canTypeNumber = !isNumberFixed(stored, departureDate);
  const edited = {
    ...stored,
    ...{ docType, docNo, expiredDate },
    ...(docType === DocType.passport && { issueCountry: fields.country }),
    ...(canTypeNumber && { isAdd: true }),
  };
  return {
    ...passenger,
    ...fields,
    country: fields.country || passenger.country,
    typedFields: lockedFields.filter(field => form.controls[field].enabled),
    employeeDocs: stored ? docs.map(doc => (doc === stored ? edited : doc)) : [...docs, edited],
  };
}
