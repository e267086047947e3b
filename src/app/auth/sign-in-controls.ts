/*
 * Builds new, empty text controls for sign-in forms, each required and some with a pattern.
 */
import { FormControl, Validators } from '@angular/forms';
import { AppRegex } from '@app/core/constants/patterns';
import { required } from '@app/shared/format/forms/blanks';

/**
 * With `nonNullable`, `reset()` restores the empty string instead of null.
 */
const control = (pattern?: RegExp) =>
  new FormControl('', {
    nonNullable: true,
    validators: [required, ...(pattern ? [Validators.pattern(pattern)] : [])],
  });

export const mobileControl = () => control(AppRegex.mobile);
export const codeControl = () => control(AppRegex.captchaRegx);
export const passwordControl = () => control();
