import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { seatWishes } from './seat-wishes';

/** The seat preferences, each of which can be switched on and off. */
@Component({
  selector: 'seat-list',
  imports: [ThrottleClickDirective],
  template: `
    @for (wish of wishes; track wish) {
      <button
        type="button"
        class="mvr-plain-button"
        [attr.aria-pressed]="requirements().includes(wish)"
        (throttleClick)="toggle(wish)"
      >
        {{ wish }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: 8px;
    }
    button {
      padding: 0 4px;
      border-radius: 8px;
      background: var(--mvr-page);
      font-size: 14px;
      text-align: center;
    }
    button[aria-pressed='true'] {
      background: var(--mvr-primary-soft);
      color: var(--mvr-primary-text);
      font-weight: 500;
    }
  `,
})
export class SeatListComponent {
  protected readonly wishes = seatWishes;
  readonly requirements = input<readonly string[]>([]);
  readonly changeRequirements = output<string[]>();

  protected toggle(wish: string): void {
    const isChosen = (one: string) => this.requirements().includes(one) !== (one === wish);
    this.changeRequirements.emit(seatWishes.filter(isChosen));
  }
}
