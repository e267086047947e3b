/*
 * Shows a label and a value, and reports taps through `choose` and `clear`. It changes nothing
 * itself: a new or removed value appears only when the parent sets `value` again. The clear button
 * is a sibling of the frame, so a tap on it doesn't bubble into `choose`.
 */
import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ClearButtonComponent } from '../clear-button/clear-button.component';
import { FieldFrameComponent } from '../field-frame/field-frame.component';

/**
 * A form row that shows a selected value. A tap lets the user choose another one, usually on a separate page.
 */
@Component({
  selector: 'app-choice-row',
  imports: [ClearButtonComponent, FieldFrameComponent, ThrottleClickDirective],
  template: `
    <app-field-frame
      [label]="label()"
      [isRequired]="isRequired()"
      [errors]="error() ? [error()] : []"
      (throttleClick)="choose.emit()"
    >
      <span [class.empty]="!value()" [class.clearable]="isClearable()">{{ value() || placeholder() }}</span>
      @if (!isLocked()) {
        <img class="end" src="assets/icon/common/right-arrow.png" alt="" />
      }
    </app-field-frame>
    @if (isClearable()) {
      <app-clear-button (clear)="clear.emit()" />
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    span {
      display: block;
      padding: 10px 0;
    }
    // Cuts a long value after two lines. The space around it is a margin, because a third line would be
    // visible in a padding.
    :host(.two-lines) span {
      display: -webkit-box;
      overflow: hidden;
      margin: 10px 0;
      padding: 0;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
    .empty {
      color: var(--mvr-placeholder);
    }
    .clearable {
      padding-inline-end: 32px;
    }
    // Places the clear button over the row, to the left of the arrow. It can't be inside the row, which is a
    // button itself.
    app-clear-button {
      position: absolute;
      top: 2px;
      right: 24px;
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
})
export class ChoiceRowComponent {
  readonly label = input.required<string>();
  /**
   * Null, undefined and an empty string all count as no value and show the placeholder.
   */
  readonly value = input<string | null>();
  readonly placeholder = input.required<string>();
  /**
   * An empty string means no error. Other text reaches the frame as a list with one entry.
   */
  readonly error = input('');
  readonly isRequired = input(false, { transform: booleanAttribute });
  /** Set if the user can't change the value. */
  readonly isLocked = input(false, { transform: booleanAttribute });
  /** Set if the user can remove the value. */
  readonly canClear = input(false, { transform: booleanAttribute });
  /**
   * Controls both the clear button and the space kept free for it, so the two can't get out of
   * step. With `canClear` and the value 甲 it is true; locking the row makes it false.
   */
  protected readonly isClearable = computed(() => this.canClear() && !!this.value() && !this.isLocked());
  /**
   * A locked row emits this, too: `isLocked` hides the arrow and the clear button but doesn't
   * block the tap. The parent decides what happens then.
   */
  readonly choose = output<void>();
  readonly clear = output<void>();
}
