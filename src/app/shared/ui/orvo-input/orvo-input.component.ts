import { Component, booleanAttribute, computed, forwardRef, inject, input, viewChild } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { ClearButtonComponent } from '../clear-button/clear-button.component';
import { FieldText, FieldValue } from '../field-value';
import { FieldKeyboard } from '../field-keyboard';

/** A plain text field for sign-in and document forms. */
@Component({
  selector: 'app-orvo-input',
  imports: [ClearButtonComponent, IonInput],
  template: `
    <ion-input
      [attr.aria-label]="placeholder()"
      [mode]="mode()"
      [type]="type()"
      [placeholder]="placeholder()"
      [maxlength]="type() === 'tel' ? undefined : maxlength()"
      [autocomplete]="autocomplete()"
      [inputmode]="inputmode()"
      [enterkeyhint]="enterkeyhint()"
      [disabled]="isDisabledByForm()"
      [value]="current()"
      (ionInput)="enter($event, maxlength())"
      (ionFocus)="keyboard.follow(true)"
      (ionBlur)="keyboard.follow(false)"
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
    ion-input {
      flex: 1;
      min-width: 0;
    }
  `,
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => OrvoInputComponent), multi: true }],
})
export class OrvoInputComponent extends FieldValue {
  readonly type = input<IonInput['type']>('text');
  readonly placeholder = input('请输入');
  readonly maxlength = input(20);
  readonly mode = input<'ios' | 'md'>('ios');
  /** What the device may offer to fill in, and how its keyboard looks. */
  readonly autocomplete = input<IonInput['autocomplete']>('off');
  readonly inputmode = input<IonInput['inputmode']>();
  readonly enterkeyhint = input<IonInput['enterkeyhint']>();
  readonly clearInput = input(false, { transform: booleanAttribute });
  readonly clearOnEdit = input(false, { transform: booleanAttribute });

  protected readonly canClear = computed(
    () =>
      (this.clearInput() || this.clearOnEdit()) && !this.isDisabledByForm() && (this.current() ?? '') !== '',
  );
  protected readonly keyboard = inject(FieldKeyboard);
  private readonly field = viewChild.required(IonInput);

  async setFocus(): Promise<void> {
    await this.field().setFocus();
  }

  protected override report(value: FieldText): void {
    this.markTouched();
    super.report(value);
  }
}
