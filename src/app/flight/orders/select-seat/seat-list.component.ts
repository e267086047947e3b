/*
 * Shows a toggle for each wish but keeps no state: the pressed ones come in through
 * `requirements`, and a click emits the whole new list, which the parent must feed back to make it
 * visible.
 */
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
        class="mvr-cell"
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
      min-height: 44px;
    }
  `,
})
export class SeatListComponent {
  protected readonly wishes = seatWishes;
  readonly requirements = input<readonly string[]>([]);
  readonly changeRequirements = output<string[]>();

  protected toggle(wish: string): void {
    // `!==` flips only the clicked wish: with A on, a click on B keeps A and adds B, a click on A
    // removes it. The order is that of `seatWishes`, not of the clicks.
    const isChosen = (one: string) => this.requirements().includes(one) !== (one === wish);
    this.changeRequirements.emit(seatWishes.filter(isChosen));
  }
}
