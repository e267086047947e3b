import { Component, booleanAttribute, computed, forwardRef, inject, input, viewChild } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { closeCircle } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FieldText, FieldValue } from '../field-value';
import { FieldKeyboard } from '../field-keyboard';

/** A plain text field for sign-in and document forms. */
@Component({
  selector: 'app-orvo-input',
  imports: [IonIcon, IonInput, ThrottleClickDirective],
  template: `
    <ion-input
      [attr.aria-label]="placeholder()"
      [mode]="mode()"
      [type]="type()"
      [placeholder]="placeholder()"
      [maxlength]="maxlength()"
      [autocomplete]="autocomplete()"
      [inputmode]="inputmode()"
      [enterkeyhint]="enterkeyhint()"
      [disabled]="isDisabledByForm()"
      [value]="current()"
      (ionInput)="change($event.detail.value)"
      (ionFocus)="keyboard.follow(true)"
      (ionBlur)="keyboard.follow(false)"
    />
    @if (canClear()) {
      <button
        type="button"
        aria-label="清空"
        (pointerdown)="$event.preventDefault()"
        (throttleClick)="change('')"
      >
        <ion-icon name="close-circle" aria-hidden="true" />
      </button>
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
    button {
      display: flex;
      flex: none;
      align-items: center;
      justify-content: center;
      width: 44px;
      height: 44px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--mvr-text-3);
      font-size: 18px;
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

  constructor() {
    super();
    addIcons({ closeCircle });
  }

  async setFocus(): Promise<void> {
    await this.field().setFocus();
  }

  protected override report(value: FieldText): void {
    this.markTouched();
    super.report(value);
  }
}
