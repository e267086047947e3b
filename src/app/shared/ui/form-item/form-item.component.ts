import { Component, booleanAttribute, contentChild, effect, input, signal } from '@angular/core';
import { FormControlName, ValidationErrors } from '@angular/forms';
import { errorText } from '@app/shared/format/forms/error-texts';
import { FieldFrameComponent } from '../field-frame/field-frame.component';
import { errorsAfterWord } from '../errors-after-word';

/** A form row around any field. Shows the field's label and its error message. */
@Component({
  selector: 'app-form-item',
  imports: [FieldFrameComponent],
  template: `
    <app-field-frame
      [class.wrong]="error() === undefined && texts().length"
      [label]="label()"
      [vertical]="vertical()"
      [isRequired]="isRequired()"
      [errors]="texts()"
      ><ng-content
    /></app-field-frame>
  `,
  styles: `
    :host {
      display: block;
      background: var(--mvr-card);
    }
    .wrong {
      border-color: var(--mvr-danger);
    }
  `,
})
export class FormItemComponent {
  readonly label = input<string | null>();
  readonly vertical = input(false, { transform: booleanAttribute });
  readonly isRequired = input(false, { transform: booleanAttribute });
  /** An error message from the page. If set, the field's own error messages are not shown. */
  readonly error = input<string | false | null>();

  protected readonly texts = errorsAfterWord(() => {
    const error = this.error();
    const errors = this.errors();
    const text = error === undefined ? errors && (errorText(errors) ?? '格式错误') : error;
    return text ? [text] : [];
  });
  /** The validation errors of the field. Null if it is valid or the user hasn't changed it yet. */
  protected readonly errors = signal<ValidationErrors | null>(null);
  private readonly field = contentChild(FormControlName, { descendants: true });

  constructor() {
    effect(onCleanup => {
      const control = this.field()?.control;
      const changes = control?.statusChanges.subscribe(() => {
        if (control.enabled)
          this.errors.set(control.invalid && control.dirty ? (control.errors ?? {}) : null);
      });
      onCleanup(() => changes?.unsubscribe());
    });
  }
}
