/*
 * Connects an `ion-select` to Angular forms, with the entries of one dictionary as its options.
 * The dictionary pipe gets the codes to hide, and the template then keeps only the codes in
 * `showItems`. The form side, such as the current value and the disabled state, comes from the
 * base class.
 */
import { AsyncPipe } from '@angular/common';
import { Component, effect, forwardRef, input, signal } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { DictItemPipe } from '@app/shared/format/pipes/dict-item.pipe';
import { FieldText, FieldValue } from '../field-value';

/**
 * One shared array, because the effect below compares by identity: it tells that the parent hasn't
 * set `hiddenItem`. Another empty array would count as set and rebuild the field.
 */
const none: readonly string[] = [];

/** A form field in which the user selects an entry of a dictionary, such as the kind of document. */
@Component({
  selector: 'app-dict-select',
  imports: [AsyncPipe, DictItemPipe, IonSelect, IonSelectOption],
  template: `
    @if (!isRebuilding()) {
      <ion-select
        mode="ios"
        cancelText="取消"
        okText="确定"
        [attr.aria-label]="placeholder()"
        [interface]="interface()"
        [interfaceOptions]="{ header: placeholder() }"
        [placeholder]="placeholder()"
        [disabled]="isDisabledByForm()"
        [value]="current()"
        (ionChange)="change($event.detail.value)"
      >
        @for (item of dictType() | dictItem: hiddenItem() ?? none | async; track item.code) {
          @if (!showItems()?.length || showItems()!.includes(item.code)) {
            <ion-select-option [value]="item.code">{{ item.nameCn }}</ion-select-option>
          }
        }
      </ion-select>
    }
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
      min-height: 44px;
    }
    ion-select {
      width: 100%;
      min-height: 44px;
    }
    ion-select::part(container) {
      flex: 1;
    }
    // Keeps the text readable while the field is disabled.
    .select-disabled {
      background: none;
      opacity: 1;
    }
  `,
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => DictSelectComponent), multi: true },
  ],
})
export class DictSelectComponent extends FieldValue {
  readonly dictType = input<string | null>();
  readonly interface = input<IonSelect['interface']>('action-sheet');
  readonly hiddenItem = input<readonly string[] | null>(none);
  /**
   * Null or an empty list shows all entries that the pipe returns, not none.
   */
  readonly showItems = input<readonly string[] | null>(none);
  readonly placeholder = input('请选择');

  protected readonly none = none;
  protected readonly isRebuilding = signal(false);

  constructor() {
    super();
    // `ion-select` doesn't notice changes of its options, so it is removed and created again.
    effect(onCleanup => {
      if (this.hiddenItem() === none) return;
      this.isRebuilding.set(true);
      // The pause lets the template remove the old `ion-select` before a new one is created.
      const timer = setTimeout(() => this.isRebuilding.set(false), 50);
      // A further change restarts the pause: with changes at 0 and 30 ms, the field returns at 80
      // ms, not at 50. This also stops the timer when the component is destroyed.
      onCleanup(() => clearTimeout(timer));
    });
  }

  /**
   * Reporting a value also counts as touching the field, and the touch comes before the value.
   */
  protected override report(value: FieldText): void {
    this.markTouched();
    super.report(value);
  }
}
