import { Validators } from '@angular/forms';

/** Offered under the same names by the app's own validator sets. */
export const frameworkValidators = {
  required: Validators.required,
  requiredTrue: Validators.requiredTrue,
  min: Validators.min,
  max: Validators.max,
  minLength: Validators.minLength,
  maxLength: Validators.maxLength,
  pattern: Validators.pattern,
  nullValidator: Validators.nullValidator,
  compose: Validators.compose,
  composeAsync: Validators.composeAsync,
};
