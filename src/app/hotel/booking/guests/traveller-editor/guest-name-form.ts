import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { AppRegex } from '@app/core/constants';
import type { FrequentTraveller } from '@app/people/records';
import { chineseNameOf, chinesePartsOf } from '@app/people/travellers/chinese-name';
import { NameValidators } from '@app/people/travellers/name-validators';
import { required, trimmed } from '@app/shared/format/forms/blanks';

const text = (value: string | null | undefined) => new FormControl(value ?? '', { nonNullable: true });

export function newGuestNameForm(stored?: FrequentTraveller) {
  const hasChineseName = stored?.surnameCn && stored.givenNameCn;
  const form = new FormGroup({
    nameCn: text(hasChineseName ? chineseNameOf(stored) : ''),
    surnameEn: text(stored?.surnameEn),
    givenNameEn: text(stored?.givenNameEn),
  });
  needLanguage(form, true);
  return form;
}

export type GuestNameForm = ReturnType<typeof newGuestNameForm>;

/**
 * Requires the name either in Chinese or in English. Text that the user has typed in the other language is
 * kept.
 */
export function needLanguage(form: GuestNameForm, isChinese: boolean): void {
  const { nameCn, surnameEn, givenNameEn } = form.controls;
  const rules = (pattern: RegExp): ValidatorFn[] => [
    required,
    NameValidators.isNameValid(pattern),
    Validators.minLength(2),
    Validators.maxLength(50),
  ];
  nameCn.setValidators(isChinese ? rules(AppRegex.cnName) : null);
  surnameEn.setValidators(isChinese ? null : rules(AppRegex.enName));
  givenNameEn.setValidators(isChinese ? null : rules(AppRegex.enName));
  for (const control of [nameCn, surnameEn, givenNameEn]) control.updateValueAndValidity();
}

/**
 * Returns the traveller's record with the names from the form. All other fields stay as they were stored,
 * because the form for hotel guests has only the names.
 */
export function namedTraveller(
  form: GuestNameForm,
  isChinese: boolean,
  stored?: FrequentTraveller,
): FrequentTraveller {
  const names = trimmed(form.getRawValue());
  return { ...stored, ...names, ...(isChinese && chinesePartsOf(names.nameCn, stored)) };
}
