import { Component, input } from '@angular/core';

/** A labelled line of an editor, around any field, with what is wrong below it. */
@Component({
  selector: 'app-editor-field',
  template: `
    <div class="line">
      <span class="label">{{ label() }}</span>
      <ng-content />
    </div>
    @if (error()) {
      <p class="error">
        <span><img src="assets/icon/common/alert-none.svg" alt="" />{{ error() }}</span>
      </p>
    }
  `,
  styleUrl: './editor-field.component.scss',
})
export class EditorFieldComponent {
  readonly label = input.required<string>();
  readonly error = input<string | false>();
}
