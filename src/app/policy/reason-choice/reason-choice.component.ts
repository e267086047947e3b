import { Component, booleanAttribute, computed, forwardRef, input, signal } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import type { OverrunReasonOptions } from '@app/policy/records';
import { FieldText, FieldValue } from '@app/shared/ui/field-value';

const others = '其他';

function textsOf(options: OverrunReasonOptions | undefined): string[] {
  if (!options) return [];
  const items = options.optionItems ?? [];
  // If the organisation lists no reasons, offer "其他", for which the user types one: without a reason they
  // couldn't book.
  return [...new Set([...items, ...(options.supportItemOthers || !items.length ? [others] : [])])];
}

/** Whether the user may give this reason: it is on the list, or the list contains "其他" for typed reasons. */
export const isReasonAllowed = (options: OverrunReasonOptions | undefined, reason: string): boolean =>
  textsOf(options).some(text => text === others || text === reason);

/** A list from which the user selects a reason, or "其他" to type one. The form value is the reason's text. */
@Component({
  selector: 'app-reason-choice',
  imports: [IonRadio, IonRadioGroup, IonTextarea],
  template: `
    <ion-radio-group [value]="selected()" (ionChange)="select($event.detail.value)">
      @for (text of texts(); track text) {
        <ion-radio justify="space-between" [value]="text">{{ text }}</ion-radio>
      }
    </ion-radio-group>
    @if (selected() === '${others}') {
      <ion-textarea
        autoGrow
        [attr.aria-label]="placeholder()"
        [placeholder]="placeholder()"
        [maxlength]="maxlength()"
        [rows]="rows()"
        [value]="current()"
        (ionInput)="change($event.detail.value)"
      />
    }
  `,
  styleUrl: './reason-choice.component.scss',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => ReasonChoiceComponent), multi: true },
  ],
})
export class ReasonChoiceComponent extends FieldValue {
  readonly options = input<OverrunReasonOptions>();
  readonly placeholder = input('请输入其他原因，必填项');
  readonly maxlength = input<number>();
  readonly rows = input(1);
  /** Whether a typed reason is restored when the user selects another reason and then "其他" again. */
  readonly keepsText = input(false, { transform: booleanAttribute });

  /**
   * The reason that the user has tapped since the form last set the value. If undefined, the form's value
   * decides which reason is marked.
   */
  private readonly choice = signal<string | undefined>(undefined);
  private typed = '';

  protected readonly texts = computed(() => textsOf(this.options()));
  protected readonly selected = computed(() => {
    const reason = this.current();
    // If the user can only type a reason, the text field is shown at once.
    if (reason === undefined || reason === null) {
      return this.choice() ?? (this.texts().length === 1 ? this.othersIfOffered() : '');
    }
    // Mark the option that the user has tapped. Before a tap, mark the option whose text is in the form. If
    // the form has another text, the user typed it earlier: mark "其他".
    return this.choice() ?? (this.texts().includes(String(reason)) ? String(reason) : this.othersIfOffered());
  });

  override writeValue(value: FieldText): void {
    this.choice.set(undefined);
    super.writeValue(value);
  }

  protected select(text: string): void {
    if (text === this.selected()) return;
    if (this.selected() === others) this.typed = String(this.current() ?? '');
    this.choice.set(text);
    this.change(text === others ? (this.keepsText() ? this.typed : '') : text);
  }

  private othersIfOffered(): string {
    return this.texts().includes(others) ? others : '';
  }
}
