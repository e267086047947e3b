import type { ValidationErrors } from '@angular/forms';
import { ErrorTexts, ValidatorMessages } from './forms/error-texts';

const withLimit: Readonly<Record<string, (error: ValidationErrors) => string>> = {
  min: error => `不能小于 ${error['min']}`,
  max: error => `不能大于 ${error['max']}`,
  maxlength: error => `最多输入${error['requiredLength']}个字`,
  minlength: error => `最少输入${error['requiredLength']}个字`,
};

/** The text for the first error of a field; a message of the page goes before ours. */
export function errorText(
  errors: ValidationErrors | null | undefined,
  messages?: ErrorTexts | null,
): string | null {
  const key = Object.keys(errors ?? {})[0];
  if (!errors || !key) return null;
  const candidate = messages?.[key] ?? errors[key];
  if (typeof candidate === 'string') return candidate;
  return withLimit[key]?.(errors[key]) ?? ValidatorMessages[key] ?? null;
}
