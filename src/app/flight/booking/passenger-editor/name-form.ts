import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { required } from '@app/shared/format/forms/blanks';
import { chineseGivenName, chineseName, englishName } from '@app/shared/format/names/name-rules';

const text = (...validators: ValidatorFn[]) =>
  new FormControl('', { nonNullable: true, validators: [required, ...validators] });

export const englishNameError =
  '英文模式下：只能输入英文字母或拼音’；姓/名用“/”符号间隔，姓与名总长度≤26个字符，若过长请使用缩写';

/**
 * Creates the name fields for an editor that changes a passenger only for the current booking. The Chinese
 * name is a single field, as on the document.
 */
export const newNameForm = () =>
  new FormGroup({
    chinese: new FormGroup({ name: text(chineseName, Validators.minLength(2)) }),
    english: new FormGroup({ surnameEn: text(englishName), givenNameEn: text(englishName) }),
  });

/**
 * Creates the name fields for an editor that also saves the traveller for later bookings. Saved travellers
 * have a separate Chinese surname and given name, so the form has a field for each.
 */
export const newTravellerNameForm = () =>
  new FormGroup({
    chinese: new FormGroup({
      surnameCn: text(chineseName, Validators.maxLength(26)),
      givenNameCn: text(chineseGivenName, Validators.maxLength(26)),
    }),
    english: new FormGroup({
      surnameEn: text(englishName),
      givenNameEn: text(englishName, Validators.maxLength(26)),
    }),
  });

export type NameFields = Readonly<Record<string, FormControl<string>>>;

/** Enables only the fields for the name in the ticket's language, so that the others aren't validated. */
export function setNameLanguage(
  { controls }: ReturnType<typeof newNameForm | typeof newTravellerNameForm>,
  isChinese: boolean,
): void {
  controls[isChinese ? 'chinese' : 'english'].enable();
  controls[isChinese ? 'english' : 'chinese'].disable();
}
