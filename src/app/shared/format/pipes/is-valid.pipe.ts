/*
 * True only if each given path of a form is valid.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { FormUtils } from '../forms/form-utils';

/**
 * Impure, because validity changes inside the same form object.
 */
@Pipe({ name: 'isValid', pure: false })
export class IsValidPipe implements PipeTransform {
  transform(form: AbstractControl, path?: string | readonly string[] | null): boolean {
    const paths = typeof path === 'string' ? [path] : (path ?? []);
    // Without a path the result is true, since every() is true for an empty array.
    return paths.every(one => !one || FormUtils.isControlValid(form, one));
  }
}
