import { isBlank, withoutSyllableBlanks } from '@app/shared/format/forms/blanks';
import { cleanPhone } from '@app/shared/format/forms/phone-text';
import { codeIn } from '@app/shared/format/forms/sms-code';
import { approvalNumber, plainNumber } from '@app/shared/format/forms/half-width';
import { printedName, printedNumber } from '@app/shared/format/names/printed-text';
import {
  DestroyRef,
  Directive,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { ControlValueAccessor } from '@angular/forms';
import { cleanTyped } from './typed-text';

export type FieldText = string | number | null | undefined;

const asPrinted = { name: printedName, number: printedNumber, code: plainNumber, approval: approvalNumber };

const isSame = (a: FieldText, b: FieldText): boolean => (a ?? '') === (b ?? '');

/**
 * Base class of the shared form fields. `valueChange` emits each change by the user or by the form, but not
 * the initial value.
 */
@Directive()
export abstract class FieldValue implements ControlValueAccessor {
  readonly value = input<FieldText>();
  readonly valueChange = output<string>();
  /**
   * Formats names or numbers as on the user's document, without blanks pasted by mistake. Only document numbers
   * become capitals.
   */
  readonly printed = input<keyof typeof asPrinted>();
  protected readonly autocapitalize = computed(() => (this.printed() === 'number' ? 'characters' : 'off'));

  protected readonly current = signal<FieldText>(undefined);
  protected readonly isDisabledByForm = signal(false);
  protected markTouched: () => void = () => undefined;

  protected readonly destroyRef = inject(DestroyRef);

  private passToForm: (value: FieldText) => void = () => undefined;
  private hasFormValue = false;
  private emitted?: string;

  constructor() {
    let isFirst = true;
    effect(() => {
      const value = this.value();
      const isStart = isFirst;
      isFirst = false;
      if (isStart && value === undefined) return;
      // The page only returns the text that it got from this field. Writing it into the field would break the
      // word that the user is composing.
      if (!isStart && value !== undefined && value === this.emitted) return;
      untracked(() => this.accept(value, isStart));
    });
  }

  writeValue(value: FieldText): void {
    this.accept(value, !this.hasFormValue);
    this.hasFormValue = true;
  }

  registerOnChange(fn: (value: FieldText) => void): void {
    this.passToForm = fn;
  }

  registerOnTouched(fn: () => void): void {
    this.markTouched = fn;
  }

  setDisabledState(isDisabled: boolean): void {
    this.isDisabledByForm.set(isDisabled);
  }

  protected enter(event: Event, maxlength?: number): void {
    const field = event.currentTarget as HTMLInputElement | HTMLIonInputElement;
    // The property `autocomplete` is empty in browsers that don't know "one-time-code".
    const clean = this.cleanerFor(field.type, field.getAttribute('autocomplete'));
    const text = clean && cleanTyped(event, clean, maxlength);
    const shown = String(field.value ?? '');
    this.change(shown, text ?? shown);
  }

  /**
   * Returns the function that cleans the text of this field, for example removes blanks from a phone number.
   * Undefined if the text stays as it is. Fields with such a function have no `maxlength` attribute: it would
   * cut a pasted text before it is cleaned.
   */
  protected cleanerFor(type?: string, autocomplete?: string | null): ((text: string) => string) | undefined {
    if (autocomplete === 'one-time-code') return codeIn;
    const printed = this.printed();
    return type === 'tel' ? cleanPhone : printed && asPrinted[printed];
  }

  /**
   * Called when the user has changed or cleared the field. `clean` is the text for the form. It differs from
   * the text in the field while the user composes a word.
   */
  protected change(shown: FieldText, clean = shown): void {
    if (shown === this.current()) return;
    this.current.set(shown);
    this.report(clean);
  }

  /** If the user has typed only blanks, the form gets an empty text. The field itself keeps the blanks. */
  protected report(value: FieldText): void {
    const text = typeof value === 'string' ? withoutSyllableBlanks(value) : value;
    const formValue = isBlank(text) ? '' : text;
    this.passToForm(formValue);
    this.emitted = String(formValue ?? '');
    this.valueChange.emit(this.emitted);
  }

  private accept(value: FieldText, isStart: boolean): void {
    const isNew = !isSame(value, this.current());
    this.current.set(value);
    if (isStart || !isNew) return;
    // The new value comes from the page or from the form. `report` treats both alike: it emits `valueChange`
    // and passes the value to the form. The form may still be writing this value and must finish that first,
    // so call `report` a moment later.
    queueMicrotask(() => {
      if (!this.destroyRef.destroyed && this.current() === value) this.report(value);
    });
  }
}
