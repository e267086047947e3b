/*
 * Connects a form control with a text field or a tappable value, and turns the control's errors
 * into texts. The value itself is handled by the base class `FieldValue`; this class adds the
 * row's options and the errors. Once the form registers its callback, the row looks up its control
 * by name and follows its status. Leaving the field also refreshes the errors, whatever the
 * control's state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, booleanAttribute, computed, forwardRef, inject, input, signal } from '@angular/core';
import { AbstractControl, ControlContainer, NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { Subscription } from 'rxjs';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { ClearButtonComponent } from '../clear-button/clear-button.component';
import { ErrorTexts, rowErrorTexts } from '@app/shared/format/forms/error-texts';
import { FieldFrameComponent } from '../field-frame/field-frame.component';
import { FieldText, FieldValue } from '../field-value';
import { FieldKeyboard } from '../field-keyboard';
import { errorsAfterWord } from '../errors-after-word';

/** A form row with a text field, or with a value that the page changes after a tap on the row. */
@Component({
  selector: 'app-common-input-row',
  imports: [AsyncPipe, ClearButtonComponent, DictValuePipe, FieldFrameComponent, IonInput],
  templateUrl: './common-input-row.component.html',
  styleUrl: './common-input-row.component.scss',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => CommonInputRowComponent), multi: true },
  ],
})
export class CommonInputRowComponent extends FieldValue {
  readonly formControlName = input<string | number | null>();
  readonly title = input<string | null>();
  readonly subTitle = input<string | null>();
  readonly type = input<IonInput['type']>('text');
  readonly placeholder = input('请输入');
  readonly maxlength = input<number | null>();
  readonly readonly = input(false, { transform: booleanAttribute });
  readonly isRequired = input(false, { transform: booleanAttribute });
  readonly isOther = input(false, { transform: booleanAttribute });
  /** Shows the label above the field, which then has room for a longer text. */
  readonly vertical = input(false, { transform: booleanAttribute });
  readonly isDisabled = input(false, { transform: booleanAttribute });
  readonly dictType = input<string | null>();
  readonly clearInput = input(false, { transform: booleanAttribute });
  readonly clearOnEdit = input(false, { transform: booleanAttribute });
  readonly hasArrow = input(false, { transform: booleanAttribute });
  readonly errorConfig = input<ErrorTexts | null>();

  /**
   * Either the page or the form can switch the row off; both have to allow it before it can be
   * used.
   */
  protected readonly isOff = computed(() => this.isDisabled() || this.isDisabledByForm());
  /**
   * A value of 0 can be cleared, since only null, undefined and the empty string count as empty
   * here.
   */
  protected readonly canClear = computed(
    () => (this.clearInput() || this.clearOnEdit()) && !this.isOff() && (this.current() ?? '') !== '',
  );
  protected readonly errors = signal<string[]>([]);
  protected readonly shownErrors = errorsAfterWord(this.errors);

  private readonly keyboard = inject(FieldKeyboard);
  private readonly form = inject(ControlContainer, { optional: true });
  private control?: AbstractControl | null;
  private statusChanges?: Subscription;

  constructor() {
    super();
    // The form's control can outlive the row, so the subscription has to end with it.
    this.destroyRef.onDestroy(() => this.statusChanges?.unsubscribe());
  }

  // Angular calls this when it connects the row with a control of the form, and again if the page replaces
  // the form. The row then follows the errors of the new control.
  override registerOnChange(fn: (value: FieldText) => void): void {
    super.registerOnChange(fn);
    const name = this.formControlName();
    // The array makes `get` take the name as one key; a plain string would be split at its dots.
    // Without a name there is no control, and the row shows no errors.
    this.control = name == null ? null : this.form?.control?.get([name]);
    // Must happen before the next subscription, or a replaced control would go on changing the
    // errors of this row.
    this.statusChanges?.unsubscribe();
    this.statusChanges = this.control?.statusChanges.subscribe(() => {
      // Keeps a field quiet while the user fills it in for the first time. Once errors are shown,
      // or the field was both touched and changed, each status change updates them, so a corrected
      // mistake disappears while typing.
      if (this.errors().length || (this.control?.touched && this.control.dirty)) this.refreshErrors();
    });
  }

  protected leave(): void {
    this.keyboard.follow(false);
    this.refreshErrors();
  }

  private refreshErrors(): void {
    // The page's texts come last and replace the default ones with the same key. A missing
    // `errorConfig` adds nothing.
    const texts = { ...rowErrorTexts, ...this.errorConfig() };
    // Errors without a text are dropped. A control without errors, or no control, empties the
    // list.
    this.errors.set(
      Object.keys(this.control?.errors ?? {})
        .map(key => texts[key])
        .filter(Boolean),
    );
  }
}
