/*
 * Connects a native input to Angular forms through the base class `FieldValue`. The template shows
 * `current()` and passes the `input`, `compositionend` and `change` events to `enter` together
 * with the length limit. New values go through `report`, which this class extends to mark the
 * field as touched. Focus and blur are passed on to `FieldKeyboard`.
 */
import {
  Component,
  ElementRef,
  booleanAttribute,
  computed,
  forwardRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { ClearButtonComponent } from '../clear-button/clear-button.component';
import { FieldText, FieldValue } from '../field-value';
import { FieldKeyboard } from '../field-keyboard';

/**
 * A text field for sign-in and document forms. Uses a native input instead of `ion-input` to keep the initial
 * bundle small.
 */
@Component({
  selector: 'app-orvo-input',
  imports: [ClearButtonComponent],
  template: `
    <input
      #field
      autocorrect="off"
      spellcheck="false"
      [type]="type()"
      [placeholder]="placeholder()"
      [disabled]="isDisabledByForm()"
      [value]="current() ?? ''"
      [attr.aria-label]="label() || placeholder()"
      [attr.maxlength]="cleanerFor(type(), autocomplete()) ? null : maxlength()"
      [attr.autocapitalize]="autocapitalize()"
      [attr.autocomplete]="autocomplete()"
      [attr.passwordrules]="passwordRules()"
      [attr.inputmode]="inputmode()"
      [attr.enterkeyhint]="enterkeyhint()"
      (input)="enter($event, maxlength())"
      (compositionend)="enter($event, maxlength())"
      (change)="enter($event, maxlength())"
      (focus)="keyboard.follow(true)"
      (blur)="keyboard.follow(false)"
    />
    @if (canClear()) {
      <app-clear-button (clear)="change('')" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      min-width: 0;
    }
    input {
      flex: 1;
      min-width: 0;
      height: 44px;
      padding: 0;
      border: 0;
      outline: 0;
      background: none;
      color: inherit;
      font: inherit;
      text-overflow: ellipsis;
    }
    input::placeholder {
      color: var(--mvr-placeholder);
    }
    input:disabled {
      opacity: 0.4;
    }
  `,
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => OrvoInputComponent), multi: true }],
})
export class OrvoInputComponent extends FieldValue {
  readonly type = input<'text' | 'tel' | 'password' | 'email' | 'number'>('text');
  readonly placeholder = input('请输入');
  /** The label for screen readers, if the placeholder isn't clear enough. */
  readonly label = input('');
  /**
   * `enter` receives this limit in each case, but the HTML attribute is left out if `cleanerFor`
   * returns a cleaner. With the attribute, the browser would cut a pasted text to this length
   * before `enter` could see it.
   */
  readonly maxlength = input(20);
  /** This and the next three inputs set the HTML attributes of the same name. */
  readonly autocomplete = input<string>('off');
  /**
   * While this is undefined, Angular leaves the attribute out. The same applies to the next two.
   */
  readonly passwordRules = input<string>();
  readonly inputmode = input<string>();
  readonly enterkeyhint = input<string>();
  /**
   * With `booleanAttribute`, the bare attribute `clearInput` in a template counts as true.
   */
  readonly clearInput = input(false, { transform: booleanAttribute });
  readonly clearOnEdit = input(false, { transform: booleanAttribute });

  /**
   * Either of the two inputs is enough to show the button. It is hidden while the field is empty
   * or disabled.
   */
  protected readonly canClear = computed(
    () =>
      (this.clearInput() || this.clearOnEdit()) && !this.isDisabledByForm() && (this.current() ?? '') !== '',
  );
  protected readonly keyboard = inject(FieldKeyboard);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  /**
   * Call this only after the field has been rendered: reading a required `viewChild` earlier
   * throws an error.
   */
  setFocus(): void {
    this.field().nativeElement.focus();
  }

  /**
   * Marks the field as touched with each reported value, because the blur handler in the template
   * only informs the keyboard. This happens before the base class handles the value.
   */
  protected override report(value: FieldText): void {
    this.markTouched();
    super.report(value);
  }
}
