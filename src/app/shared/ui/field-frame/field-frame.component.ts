import { Component, booleanAttribute, input } from '@angular/core';

/** The layout of all form rows: the label, the field (as content of this element), and error messages. */
@Component({
  selector: 'app-field-frame',
  template: `
    <div class="row" [class.vertical]="vertical()">
      @if (label()) {
        <div class="label" (click)="enterField(value)">
          {{ label() }}
          @if (isRequired()) {
            <span class="mark" aria-hidden="true">*</span>
          }
          @if (subLabel()) {
            <small>{{ subLabel() }}</small>
          }
        </div>
      }
      <div class="value" #value><ng-content /></div>
      <ng-content select=".end" />
    </div>
    <div aria-live="polite" [class.indented]="label() && !vertical()">
      @for (text of errors(); track $index) {
        <div class="error"><img src="assets/icon/common/error.svg" alt="" />{{ text }}</div>
      }
    </div>
  `,
  styleUrl: './field-frame.component.scss',
})
export class FieldFrameComponent {
  readonly label = input<string | null>();
  readonly subLabel = input<string | null>();
  readonly vertical = input(false);
  /** Adds an asterisk to the label. Used in forms that also have optional fields. */
  readonly isRequired = input(false, { transform: booleanAttribute });
  readonly errors = input<readonly string[]>([]);

  /**
   * Called after a tap on the label: focuses or opens the field beside it. Does nothing if there are several
   * buttons.
   */
  protected enterField(value: HTMLElement): void {
    const fields = value.querySelectorAll<HTMLElement>(
      'input:not([type=hidden]), textarea, ion-select, button',
    );
    const [field] = fields;
    if (field?.matches('input:not([type=radio], [type=checkbox]), textarea')) field.focus();
    else if (fields.length === 1) field.click();
  }
}
