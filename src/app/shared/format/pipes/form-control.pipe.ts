/*
 * Finds the control at a path of a form, and looks again only for another form or path.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { FormUtils } from '../forms/form-utils';

@Pipe({ name: 'formControl' })
export class FormControlPipe implements PipeTransform {
  transform(form: AbstractControl, path: string): AbstractControl | null | undefined {
    return FormUtils.getControl(form, path);
  }
}
