/*
 * Reads the value at a path of a form through FormUtils.getControlValue.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { FormUtils } from '../forms/form-utils';

/**
 * Impure, because the form object stays the same while its values change.
 */
@Pipe({ name: 'controlValue', pure: false })
export class ControlValuePipe implements PipeTransform {
  transform(form: AbstractControl, path: string): unknown {
    return FormUtils.getControlValue(form, path);
  }
}
