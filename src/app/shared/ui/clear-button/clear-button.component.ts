import { Component, ElementRef, afterNextRender, inject, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { retype } from '../typed-text';

/**
 * A button that clears a text field without taking the focus from it. Uses an image instead of `ion-icon` to
 * keep the initial bundle small.
 */
@Component({
  selector: 'app-clear-button',
  imports: [ThrottleClickDirective],
  template: `
    <button
      type="button"
      aria-label="清空"
      (pointerdown)="$event.preventDefault()"
      (throttleClick)="clearField()"
    >
      <img src="assets/icon/common/close-circle.svg" alt="" />
    </button>
  `,
  styles: `
    :host {
      flex: none;
      margin-right: var(--mvr-clear-inset, 0);
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
      padding: 0;
      border: 0;
      background: none;
    }
  `,
})
export class ClearButtonComponent {
  readonly clear = output<void>();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // From a text field, the Tab key must lead to the next field. It would otherwise stop here, and a blank that
    // the user then types would clear the text.
    afterNextRender(() => {
      const isBesideField = !!this.host.parentElement?.querySelector('input, ion-input');
      if (isBesideField) this.host.querySelector('button')!.tabIndex = -1;
    });
  }

  protected clearField(): void {
    const field = this.host.parentElement?.querySelector('input');
    if (field) {
      // While the user composes a word, for example in pinyin, a change of `value` takes the cursor from the field
      // on iPhones. So first delete the text as if the user did it.
      retype(field, '');
      // Some browsers drop the word without an event. The field would then wait for the end of the word for ever.
      field.dispatchEvent(new CompositionEvent('compositionend', { bubbles: true }));
    }
    this.clear.emit();
  }
}
