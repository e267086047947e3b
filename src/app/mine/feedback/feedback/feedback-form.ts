import { FormControl, FormGroup } from '@angular/forms';
import type { LoginUser } from '@app/core/session/records';
import { FormValidators } from '@app/shared/format/forms/form-validators';

export const maxPictures = 3;
export const maxDescription = 300;

export const feedbackForm = (contactTel = '') =>
  new FormGroup({
    description: new FormControl('', {
      nonNullable: true,
      validators: [
        FormValidators.required,
        FormValidators.minLength(5),
        FormValidators.maxLength(maxDescription),
      ],
    }),
    contactTel: new FormControl(contactTel, {
      nonNullable: true,
      validators: [FormValidators.required, FormValidators.mobile],
    }),
  });

/**
 * Returns the name of the user who sends the feedback. Unlike elsewhere, an English name starts with the
 * given name.
 */
export function contactNameOf({ surnameCn, givenNameCn, surnameEn, givenNameEn }: LoginUser): string {
  if (surnameCn && givenNameCn) return surnameCn + givenNameCn;
  return surnameEn && givenNameEn ? `${givenNameEn}/${surnameEn}` : '';
}
