import { Component, booleanAttribute, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FieldFrameComponent } from '../field-frame/field-frame.component';

/** A line of a form whose value is chosen on a page of its own. */
@Component({
  selector: 'app-choice-row',
  imports: [FieldFrameComponent, ThrottleClickDirective],
  template: `
    <app-field-frame
      [label]="label()"
      [isRequired]="isRequired()"
      [errors]="error() ? [error()] : []"
      (throttleClick)="choose.emit()"
    >
      <span [class.empty]="!value()">{{ value() || placeholder() }}</span>
      @if (!isLocked()) {
        <img class="end" src="assets/icon/common/right-arrow.svg" alt="" />
      }
    </app-field-frame>
  `,
  styles: `
    :host {
      display: block;
    }
    span {
      display: block;
      padding: 10px 0;
    }
    .empty {
      color: var(--mvr-placeholder);
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
})
export class ChoiceRowComponent {
  readonly label = input.required<string>();
  readonly value = input<string | null>();
  readonly placeholder = input.required<string>();
  readonly error = input('');
  readonly isRequired = input(false, { transform: booleanAttribute });
  /** There is nothing to choose. */
  readonly isLocked = input(false, { transform: booleanAttribute });
  readonly choose = output<void>();
}
