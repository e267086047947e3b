/*
 * Picks the message for validation errors through errorText, and with a control holds it back
 * until the field was touched.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { AbstractControl, ValidationErrors } from '@angular/forms';
import { ErrorTexts, errorText } from '../forms/error-texts';

@Pipe({ name: 'errorTip' })
export class ErrorTipPipe implements PipeTransform {
  transform(
    errors: ValidationErrors | null | undefined,
    nodeOrMessages?: AbstractControl | ErrorTexts | null,
    messages?: ErrorTexts | null,
  ): string | null {
    // The second argument is either the control or the messages. Only after a control does the
    // third argument count.
    const node = nodeOrMessages instanceof AbstractControl ? nodeOrMessages : undefined;
    if (node && !node.touched) return null;
    return errorText(errors, node ? messages : (nodeOrMessages as ErrorTexts));
  }
}
