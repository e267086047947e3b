/*
 * Draws the seat rows of a seat class and turns taps into a new list of chosen seats. The two
 * inputs determine the rows, in which cells with `canSelect` become buttons and the others plain
 * text. A tap sends the text of its seat through `toggleSeat`, and the model hands the new list to
 * whoever binds it.
 */
import { Component, computed, input, model } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { seatRowsOf, seatTextOf, toggleSeat } from './seat-wishes';

/** Lets the user choose preferred seats. If they are taken, the railways assign others. */
@Component({
  selector: 'app-train-seat',
  imports: [ThrottleClickDirective],
  template: `
    <h2 class="mvr-between">
      免费选座
      <span class="count">
        已选<b>{{ selectedSeats().length }}</b
        >/{{ passengerCount() }}个
      </span>
    </h2>
    <p class="mvr-note">所选座位余票不足时将优先为您出有票座位</p>
    @for (row of rows(); track $index) {
      <div class="row" role="group" [attr.aria-label]="'第' + ($index + 1) + '排'">
        @for (cell of row; track $index) {
          @if (cell.canSelect) {
            <button
              type="button"
              class="mvr-cell"
              [attr.aria-pressed]="selectedSeats().includes(textOf(cell))"
              [attr.aria-label]="textOf(cell)"
              (throttleClick)="clickSeat(textOf(cell))"
            >
              {{ cell.name }}
            </button>
          } @else {
            <span>{{ cell.name }}</span>
          }
        }
      </div>
    }
  `,
  styles: `
    h2 {
      margin: 0 0 4px;
    }
    .count {
      color: var(--mvr-text-2);
      font-size: 13px;
      font-weight: 400;
    }
    b {
      color: var(--mvr-primary-text);
    }
    p {
      margin: 0 0 12px;
    }
    .row {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 10px;
    }
    .row + .row {
      margin-top: 10px;
    }
    button {
      flex: 0 1 44px;
      min-height: 44px;
      border-radius: 10px 10px 6px 6px;
      font-size: 16px;
    }
    span {
      color: var(--mvr-text-2);
      font-size: 12px;
      white-space: nowrap;
    }
  `,
  host: { class: 'mvr-card', style: 'display: block' },
})
export class TrainSeatComponent {
  readonly seatType = input<string>();
  readonly passengerCount = input(0);
  /** Row and letter of each seat, such as "1A". */
  readonly selectedSeats = model<readonly string[]>([]);

  /**
   * With the default count of 0 there are no rows. A new class or count rebuilds the rows but
   * leaves `selectedSeats` as it is.
   */
  protected readonly rows = computed(() => seatRowsOf(this.seatType(), this.passengerCount()));
  /**
   * The same text is stored in `selectedSeats` and compared for `aria-pressed`, so both must come
   * from this function.
   */
  protected readonly textOf = seatTextOf;

  protected clickSeat(seat: string): void {
    // `toggleSeat` builds a new array, which the signal needs to notice the change. If three seats
    // are chosen and the count has dropped to 2, tapping a fourth keeps the first and adds the new
    // one.
    this.selectedSeats.update(chosen => toggleSeat(chosen, seat, this.passengerCount()));
  }
}
