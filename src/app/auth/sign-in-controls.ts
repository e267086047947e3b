import { FormControl, Validators } from '@angular/forms';
import { AppRegex } from '@app/core/constants';

const field = (pattern?: RegExp) =>
  new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, ...(pattern ? [Validators.pattern(pattern)] : [])],
  });

export const mobileField = () => field(AppRegex.mobile);
export const codeField = () => field(AppRegex.captchaRegx);
export const passwordField = () => field();
