/*
 * Puts a title above a choice of reasons and offers the two as one form control. The value lives
 * in the inherited `FieldValue`: the choice displays `current()` and reports the user's input
 * through `change`, so a parent form can bind to it with `formControlName`. The provider needs
 * `forwardRef`, because the decorator names the class before it is defined.
 */
import { Component, forwardRef, input } from '@angular/core';
import { FormsModule, NG_VALUE_ACCESSOR } from '@angular/forms';
import { FieldValue } from '@app/shared/ui/field-value';
import type { OverrunReasonOptions } from '../records';
import { ReasonChoiceComponent } from '../reason-choice/reason-choice.component';

/** The form field for the reason of one policy violation. */
@Component({
  selector: 'app-overrun-reason-item',
  imports: [FormsModule, ReasonChoiceComponent],
  template: `
    <h3>{{ title() }}</h3>
    <app-reason-choice [options]="reasonOptions()" [ngModel]="current()" (ngModelChange)="change($event)" />
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 16px;
    }
    h3 {
      margin: 0;
      padding: 8px 12px;
      border-radius: 8px;
      background: var(--mvr-page);
      color: var(--mvr-text-2);
      font-size: 13px;
      font-weight: 400;
    }
  `,
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => OverrunReasonItemComponent), multi: true },
  ],
})
export class OverrunReasonItemComponent extends FieldValue {
  /**
   * Angular reports an error if a parent leaves this out.
   */
  readonly title = input.required<string>();
  /**
   * May stay undefined, and is handed to the choice of reasons as it is.
   */
  readonly reasonOptions = input<OverrunReasonOptions>();
}
