import { Pipe, PipeTransform } from '@angular/core';
import { AbstractControl, ValidationErrors } from '@angular/forms';
import { errorText, ErrorMessages } from '../error-text';

@Pipe({ name: 'errorTip' })
export class ErrorTipPipe implements PipeTransform {
  transform(
    errors: ValidationErrors | null | undefined,
    nodeOrMessages?: AbstractControl | ErrorMessages | null,
    messages?: ErrorMessages | null,
  ): string | null {
    const node = nodeOrMessages instanceof AbstractControl ? nodeOrMessages : undefined;
    if (node && !node.touched) return null;
    return errorText(errors, node ? messages : (nodeOrMessages as ErrorMessages));
  }
}
