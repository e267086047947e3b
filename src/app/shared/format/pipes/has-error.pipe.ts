/*
 * Asks FormUtils.controlHasError about one error key, in the form or at a path.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { FormUtils } from '../forms/form-utils';

/**
 * Impure, because errors change inside the same form object.
 */
@Pipe({ name: 'hasError', pure: false })
export class HasErrorPipe implements PipeTransform {
  transform(form: AbstractControl, errorKey: string, path?: string): boolean {
    return FormUtils.controlHasError(form, errorKey, path);
  }
}
