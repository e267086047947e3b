import { isBlank } from '@app/shared/format/forms/blanks';
import { cleanPhone } from '@app/shared/format/forms/phone-text';
import { codeIn } from '@app/shared/format/forms/sms-code';
import { printedName, printedNumber } from '@app/shared/format/names/printed-text';
import { DestroyRef, Directive, effect, inject, input, output, signal, untracked } from '@angular/core';
import { ControlValueAccessor } from '@angular/forms';
import { cleanTyped } from './typed-text';

export type FieldText = string | number | null | undefined;

const asPrinted = { name: printedName, number: printedNumber };

const isSame = (a: FieldText, b: FieldText): boolean => (a ?? '') === (b ?? '');

/**
 * The common part of the kit's form fields. Pages rely on an event for every change of a field, also for one
 * made by the form itself; only the first value has none.
 */
@Directive()
export abstract class FieldValue implements ControlValueAccessor {
  readonly value = input<FieldText>();
  readonly valueChange = output<string>();
  /** Documents print names and numbers in capitals; users type small letters, or paste blanks with them. */
  readonly printed = input<'name' | 'number'>();

  protected readonly current = signal<FieldText>(undefined);
  protected readonly isDisabledByForm = signal(false);
  protected markTouched: () => void = () => undefined;

  protected readonly destroyRef = inject(DestroyRef);

  private passToForm: (value: FieldText) => void = () => undefined;
  private hasFormValue = false;

  constructor() {
    let isFirst = true;
    effect(() => {
      const value = this.value();
      const isStart = isFirst;
      isFirst = false;
      if (isStart && value === undefined) return;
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
    const { type, autocomplete, value } = event.currentTarget as HTMLInputElement | HTMLIonInputElement;
    const clean = this.cleanerFor(type, autocomplete);
    this.change(clean ? cleanTyped(event, clean, maxlength) : String(value ?? ''));
  }

  /** The text is cleaned before it is cut to its length, so such a field has no `maxlength` attribute. */
  protected cleanerFor(type?: string, autocomplete?: string): ((text: string) => string) | undefined {
    if (autocomplete === 'one-time-code') return codeIn;
    const printed = this.printed();
    return type === 'tel' ? cleanPhone : printed && asPrinted[printed];
  }

  /** For changes by the user, who may also clear the field. */
  protected change(value: FieldText): void {
    if (value === this.current()) return;
    this.current.set(value);
    this.report(value);
  }

  /** For the page, blanks alone count as empty. They stay in the field, since the user may type on. */
  protected report(value: FieldText): void {
    const told = isBlank(value) ? '' : value;
    this.passToForm(told);
    this.valueChange.emit(String(told ?? ''));
  }

  private accept(value: FieldText, isStart: boolean): void {
    const isNew = !isSame(value, this.current());
    this.current.set(value);
    if (isStart || !isNew) return;
    // The form is still writing the value: an event at this moment would disturb its update.
    queueMicrotask(() => {
      if (!this.destroyRef.destroyed && this.current() === value) this.report(value);
    });
  }
}
