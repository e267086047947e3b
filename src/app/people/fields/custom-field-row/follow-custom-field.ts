import { type Signal, effect } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import type { FormControl } from '@angular/forms';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { required } from '@app/shared/format/forms/blanks';
import type { CustomField } from '../custom-field';

/**
 * Connects a form control to a text field that the organisation has added to its booking form. The user types
 * the text on a separate page. When the user saves it there, the control gets the text.
 */
export function followCustomField(
  control: FormControl<string>,
  config: () => CustomizeFieldConfig | null | undefined,
  field: CustomField,
): Signal<string> {
  effect(() => {
    const wanted = config();
    const isRequired = !!wanted?.useCustomizeField && !!wanted.customizeFieldRequired;
    control.setValidators(isRequired ? required : null);
    control.updateValueAndValidity();
  });
  field
    .getEditCustomField()
    .pipe(takeUntilDestroyed())
    .subscribe(text => control.setValue(text));
  return toSignal(control.valueChanges, { initialValue: control.value });
}
