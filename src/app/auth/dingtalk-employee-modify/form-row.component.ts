/*
 * Shows a label beside the projected field and, below them, the text that the pipe makes from the
 * validation errors. An empty result of the pipe leaves the paragraph out. Its left padding of
 * 136px is the label's 124px plus the gap of 12px, so the text starts where the field starts;
 * change these three together.
 */
import { Component, input } from '@angular/core';
import type { ValidationErrors } from '@angular/forms';
import { ErrorTipPipe } from '@app/shared/format/pipes/error-tip.pipe';

/** A labelled field that says at once what it still lacks. */
@Component({
  selector: 'app-form-row',
  imports: [ErrorTipPipe],
  template: `
    <div class="row">
      <span class="label">{{ label() }}</span>
      <div class="mvr-grow"><ng-content /></div>
    </div>
    @if (errors() | errorTip; as tip) {
      <p aria-live="polite">{{ tip }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 0 16px;
      border-bottom: 1px solid var(--mvr-line);
    }
    :host(:last-child) {
      border-bottom: 0;
    }
    .row {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 48px;
    }
    .label {
      flex: none;
      width: 124px;
      color: var(--mvr-text-2);
    }
    .mvr-grow {
      overflow-wrap: anywhere;
    }
    p {
      margin: 0;
      padding: 0 0 8px 136px;
      color: var(--mvr-danger-text);
      font-size: 12px;
    }
  `,
})
export class FormRowComponent {
  readonly label = input.required<string>();
  /**
   * Takes the `errors` of a control as they are: null for a valid control, undefined if nothing is
   * bound.
   */
  readonly errors = input<ValidationErrors | null>();
}
