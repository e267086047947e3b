/*
 * Lets the user switch between business and private trips. The parent passes in the current type,
 * a tap flips a local copy of it, and the new type goes back to the parent as an event.
 */
import { Component, input, linkedSignal, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/**
 * Switch with two halves: business trip and private trip. Each tap changes to the other half, even a tap on
 * the half that is already chosen.
 */
@Component({
  selector: 'app-train-travel-type',
  imports: [ThrottleClickDirective],
  template: `
    @for (half of halves; track half.text) {
      <button
        type="button"
        class="mvr-round"
        role="radio"
        [attr.aria-checked]="half.isOnBusiness === value()"
        (throttleClick)="toggle()"
      >
        {{ half.text }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      border-bottom: 1px solid var(--mvr-line);
    }
    button {
      flex: 1;
      justify-content: center;
      min-height: 48px;
      border: 0;
      background: none;
      color: var(--mvr-text-2);
      font: inherit;
      font-size: 16px;

      &[aria-checked='true'] {
        color: var(--mvr-primary-text);
        font-weight: 600;
      }
    }
  `,
  host: { role: 'radiogroup', 'aria-label': '出行类型' },
})
export class TrainTravelTypeComponent {
  readonly isOnBusiness = input(true);
  readonly changeType = output<boolean>();
  /**
   * Follows the input but can also be set here, so a tap shows at once. When the parent passes in
   * a different type, that one replaces the local value.
   */
  protected readonly value = linkedSignal(() => this.isOnBusiness());
  protected readonly halves = [
    { text: '因公', isOnBusiness: true },
    { text: '因私', isOnBusiness: false },
  ];

  protected toggle(): void {
    this.value.update(value => !value);
    // Must come after the update, so that the parent gets the new type: a tap while true emits
    // false.
    this.changeType.emit(this.value());
  }
}
