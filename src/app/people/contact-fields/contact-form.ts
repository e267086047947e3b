import { FormControl, ValidatorFn, Validators } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { required } from '@app/shared/format/forms/blanks';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { PersonName } from '../records';
import { normalizeRecord } from '../normalize-record';

/** The person whom the gateway informs about an order. */
export interface Contact {
  name: string;
  mobile: string;
  email: string;
}

/** The person whose data prefills the contact fields, usually the signed-in user. */
export interface ContactPerson extends PersonName {
  mobile?: string | null;
  email?: string | null;
}

const text = (...rules: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators: rules });

export const emailPattern = Validators.pattern(AppRegex.email);

/** Creates the form controls for a booking's contact. `emailRules` replace the default e-mail validator. */
export const contactControls = (...emailRules: ValidatorFn[]) => ({
  name: text(required),
  mobile: text(required, Validators.pattern(AppRegex.mobile)),
  email: text(...(emailRules.length ? emailRules : [emailPattern])),
});

type ContactControls = ReturnType<typeof contactControls>;

/** Checks only the contact's fields, not the other fields of the booking form. */
export const isContactValid = ({ controls }: { readonly controls: ContactControls }): boolean =>
  [controls.name, controls.mobile, controls.email].every(control => control.valid);

export function contactOf(person: ContactPerson | null | undefined): Contact {
  const known = normalizeRecord(person);
  return { name: NameUtils.getName(known), mobile: known?.mobile ?? '', email: known?.email ?? '' };
}
