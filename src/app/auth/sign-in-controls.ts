import { FormControl, Validators } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { required } from '@app/shared/format/forms/blanks';

const field = (pattern?: RegExp) =>
  new FormControl('', {
    nonNullable: true,
    validators: [required, ...(pattern ? [Validators.pattern(pattern)] : [])],
  });

export const mobileControl = () => field(AppRegex.mobile);
export const codeControl = () => field(AppRegex.captchaRegx);
export const passwordControl = () => field();
