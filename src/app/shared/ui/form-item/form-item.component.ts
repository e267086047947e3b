import { Component, booleanAttribute, contentChild, effect, input, signal } from '@angular/core';
import { FormControlName, ValidationErrors } from '@angular/forms';
import { ErrorTipPipe } from '@app/shared/format/pipes/error-tip.pipe';

/** A labelled frame around any field, which shows what is wrong with it. */
@Component({
  selector: 'app-form-item',
  imports: [ErrorTipPipe],
  template: `
    <div class="row" [class.vertical]="vertical()" [class.wrong]="errors()">
      @if (label()) {
        <div class="label">{{ label() }}</div>
      }
      <div class="content"><ng-content /></div>
    </div>
    <div aria-live="polite">
      @if (errors()) {
        <div class="tip"><img src="assets/icon/common/error.svg" alt="" />{{ errors() | errorTip }}</div>
      }
    </div>
  `,
  styleUrl: './form-item.component.scss',
})
export class FormItemComponent {
  readonly label = input<string | null>();
  readonly vertical = input(false, { transform: booleanAttribute });

  /** Set while the field is in error. */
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
