import { Component, DoCheck, effect, input, signal } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { ErrorTexts, listErrorTexts } from '@app/shared/format/forms/error-texts';
import { errorsAfterWord } from '../errors-after-word';

/** Shows all error messages of a form control. Pages place it below the field. */
@Component({
  selector: 'app-input-validation',
  template: `
    @for (text of shown(); track $index) {
      <div class="line"><img src="assets/icon/common/error.svg" alt="" />{{ text }}</div>
    }
  `,
  styles: `
    .line {
      display: flex;
      align-items: center;
      gap: 4px;
      height: 2rem;
      color: var(--mvr-danger-text);
      font-size: 12px;
    }
    img {
      width: 12px;
      height: 12px;
    }
  `,
  host: { 'aria-live': 'polite' },
})
export class InputValidationComponent implements DoCheck {
  readonly control = input<AbstractControl | null>();
  readonly errors = input<ErrorTexts | null>();

  protected readonly lines = signal<string[]>([], {
    equal: (a, b) => a.length === b.length && a.every((text, index) => text === b[index]),
  });
  protected readonly shown = errorsAfterWord(this.lines);

  constructor() {
    // Update the messages at each event of the control. The signal `control` alone doesn't change when the
    // control gets other errors.
    effect(onCleanup => {
      const events = this.control()?.events.subscribe(() => this.refresh());
      onCleanup(() => events?.unsubscribe());
    });
  }

  ngDoCheck(): void {
    this.refresh();
  }

  private refresh(): void {
    const control = this.control();
    const texts: ErrorTexts = { ...listErrorTexts, ...this.errors() };
    const keys = control?.invalid && control.dirty ? Object.keys(control.errors ?? {}) : [];
    this.lines.set(keys.map(key => texts[key] ?? ''));
  }
}
