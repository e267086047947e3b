import {
  AbstractControl,
  FormArray,
  FormControl,
  FormGroup,
  ValidationErrors,
  Validators,
} from '@angular/forms';
import { AppRegex, DocType } from '@app/core/constants';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import {
  isForeignPermanentResidentId,
  isIdentityCardNo,
} from '@app/shared/format/documents/document-numbers';
import { factsOfDocs } from '@app/shared/format/documents/traveller-documents';
import { required, trimmed } from '@app/shared/format/forms/blanks';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { chineseNameOf, chinesePartsOf } from '../chinese-name';
import { NameValidators } from '../name-validators';
import { PinyinUtils } from '../pinyin/pinyin-utils';
import type { FrequentTraveller, TravellerDoc } from '../../records';

const text = (value = '', ...validators: ((control: AbstractControl) => ValidationErrors | null)[]) =>
  new FormControl(value, { nonNullable: true, validators });

/**
 * Validates the numbers of ID cards and permanent residence cards. Numbers of other documents have no common
 * format.
 */
function checkDocNo(control: AbstractControl): ValidationErrors | null {
  const docType = control.parent?.get('docType')?.value;
  if (!control.value) return null;
  const isWrong =
    (docType === DocType.idCard && !isIdentityCardNo(control.value)) ||
    (docType === DocType.foreignCard && !isForeignPermanentResidentId(control.value));
  return isWrong ? { pattern: true } : null;
}

export function newDocRow(doc?: TravellerDoc) {
  const docNo = text(doc?.docNo ?? '', required, checkDocNo);
  const docType = text(doc?.docType ?? DocType.idCard);
  docType.valueChanges.subscribe(() => docNo.updateValueAndValidity());
  const row = new FormGroup({ docType, docNo, expiredDate: text(doc?.expiredDate ?? '') });
  docNo.updateValueAndValidity();
  return row;
}

export type DocRow = ReturnType<typeof newDocRow>;

export function newTravellerForm() {
  const enName = NameValidators.isNameValid(AppRegex.enName);
  const form = new FormGroup({
    id: text(),
    nameCn: text('', NameValidators.isNameValid(AppRegex.cnName)),
    surnameEn: text('', enName),
    givenNameEn: text('', enName),
    birthday: text('', required),
    gender: text('', required),
    nationality: text('CN'),
    mobile: text('', Validators.pattern(AppRegex.mobile)),
    email: text('', Validators.email),
    verifyIdentityBankCode: new FormControl<string | null>(null),
    docs: new FormArray([newDocRow()]),
  });
  form.controls.docs.valueChanges.subscribe(() => fillFromIdCard(form));
  return form;
}

/** Copies birthday and gender from a valid ID card number and disables both fields. */
function fillFromIdCard({ controls }: TravellerForm): void {
  const facts = factsOfDocs(controls.docs.getRawValue());
  for (const name of ['birthday', 'gender'] as const) {
    const fact = facts[name];
    const control = controls[name];
    if (fact && control.value !== fact) control.setValue(fact);
    if (fact && control.enabled) control.disable();
    else if (!fact && control.disabled) control.enable();
  }
}

export type TravellerForm = ReturnType<typeof newTravellerForm>;

export interface SpelledName {
  nameCn: string;
  surnameEn: string;
  givenNameEn: string;
}

export const spelledNameOf = (traveller: FrequentTraveller): SpelledName => ({
  nameCn: chineseNameOf(traveller),
  surnameEn: traveller.surnameEn ?? '',
  givenNameEn: traveller.givenNameEn ?? '',
});

/**
 * Returns the English spelling of a Chinese name. `known` are earlier spellings, which the user may have
 * corrected to match the passport. A surname or given name whose characters are unchanged keeps its earlier
 * spelling.
 */
export function englishNamesFor(
  nameCn: string,
  ...known: SpelledName[]
): Omit<SpelledName, 'nameCn'> | undefined {
  if (nameCn.length < 2) return undefined;
  const [surname, givenName] = PinyinUtils.splitCnName(nameCn);
  const kept = (half: 0 | 1, field: 'surnameEn' | 'givenNameEn', characters: string) =>
    known.find(name => name[field] && PinyinUtils.splitCnName(name.nameCn)[half] === characters)?.[field];
  const spell = (characters: string, isSurname: boolean) =>
    PinyinUtils.toPinyin(characters, isSurname).toLocaleUpperCase();
  return {
    surnameEn: kept(0, 'surnameEn', surname) ?? spell(surname, true),
    givenNameEn: kept(1, 'givenNameEn', givenName) ?? spell(givenName, false),
  };
}

export function fillForm(form: TravellerForm, stored: FrequentTraveller): void {
  const name = spelledNameOf(stored);
  const isSpelled = name.surnameEn || name.givenNameEn;
  form.patchValue(
    {
      id: stored.id ?? '',
      ...name,
      ...(!isSpelled && englishNamesFor(name.nameCn)),
      birthday: stored.birthday ?? '',
      gender: stored.gender ?? '',
      nationality: stored.nationality || 'CN',
      mobile: stored.mobile ?? '',
      email: stored.email ?? '',
      verifyIdentityBankCode: stored.verifyIdentityBankCode ?? null,
    },
    // Emits no events: they would make the page spell the English name anew, which must happen only when the
    // user types a Chinese name.
    { emitEvent: false },
  );
  if (!stored.docs?.length) return;
  FormValidationUtils.clearFormArray(form.controls.docs);
  for (const doc of stored.docs) form.controls.docs.push(newDocRow(doc));
}

export function hasName(form: TravellerForm): boolean {
  const { nameCn, surnameEn, givenNameEn } = form.getRawValue();
  return !!nameCn || (!!surnameEn && !!givenNameEn);
}

/** Builds the traveller record to send. Data that the form doesn't show is taken from the stored record. */
export function travellerOf(form: TravellerForm, stored?: FrequentTraveller): FrequentTraveller {
  const { docs, ...fields } = form.getRawValue();
  const { surnameEn, givenNameEn } = fields;
  const names = trimmed({ nameCn: fields.nameCn, surnameEn, givenNameEn });
  const { nameCn } = names;
  return {
    ...fields,
    ...names,
    ...(nameCn && chinesePartsOf(nameCn, stored)),
    birthday: DateUtils.getYearMmDd(fields.birthday),
    docs: docs
      .filter(({ docType, docNo }) => docType && docNo)
      .map(doc => {
        const sameKind = stored?.docs?.filter(({ docType }) => docType === doc.docType) ?? [];
        // Find the stored document to update. If the user has changed the number, look for a stored number
        // that the form no longer contains.
        const before =
          sameKind.find(({ docNo }) => docNo === doc.docNo) ??
          sameKind.find(({ docNo }) => !docs.some(other => other.docNo === docNo));
        return { ...before, ...doc, expiredDate: DateUtils.getYearMmDd(doc.expiredDate) };
      }),
  };
}
