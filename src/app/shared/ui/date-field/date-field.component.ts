/*
 * Shows the form's date as text on a button and lets a modal window change it. The value comes
 * from the base class `FieldValue` and is formatted for display. A tap opens the window with that
 * text and the limits, waits until it closes and passes a chosen date back to the form.
 */
import { Component, computed, forwardRef, inject, input } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FieldValue } from '../field-value';
import { DateWindowComponent } from './date-window.component';

/** A form field for a date, "YYYY-MM-DD". A tap opens the date picker. */
@Component({
  selector: 'app-date-field',
  imports: [ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-plain-button" [disabled]="isDisabledByForm()" (throttleClick)="pick()">
      @if (text(); as day) {
        {{ day }}
      } @else {
        <span>{{ placeholder() }}</span>
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
      flex: 1;
      min-width: 0;
    }
    button {
      width: 100%;
      padding: 0;
      font-size: 15px;
    }
    button:enabled {
      background: url('/assets/icon/common/right-arrow.png') right center / 16px no-repeat;
    }
    span {
      color: var(--mvr-placeholder, var(--mvr-text-3));
    }
  `,
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => DateFieldComponent), multi: true }],
})
export class DateFieldComponent extends FieldValue {
  readonly placeholder = input('请选择日期');
  readonly title = input('');
  readonly min = input<string>();
  readonly max = input<string>();
  /** The date at which the date picker starts if the field is empty. By default today. */
  readonly start = input<string>();
  readonly doneText = input('确定');

  /**
   * Both the button and the picker use this text, so they agree on the date. If it is empty, the
   * button shows the placeholder.
   */
  protected readonly text = computed(() => DateUtils.getYearMmDd(this.current()));
  private readonly modals = inject(ModalController);

  protected async pick(): Promise<void> {
    // The window gets the values as they are at the tap. It starts at the field's date, else at
    // `start`, else at today; an empty string also moves on to the next choice.
    const window = await this.modals.create({
      component: DateWindowComponent,
      mode: 'ios',
      componentProps: {
        title: this.title(),
        value: this.text() || this.start() || chineseToday(),
        min: this.min(),
        max: this.max(),
        doneText: this.doneText(),
      },
    });
    await window.present();
    // Waits until the user has closed the window. The result has no `data` if it was closed
    // without a date.
    const { data } = await window.onDidDismiss<string>();
    // Closing the window counts as leaving the field, even without a choice, so the control
    // becomes touched.
    this.markTouched();
    // Without a date the old value stays, so closing the window cannot empty the field.
    if (data) this.change(data);
  }
}
