/*
 * Shows the current number of rooms in a row that folds a list of choices in and out. The choices
 * come from the rate plan through `roomCountsOf`. A click on one only emits the number: the parent
 * owns the value and must pass it back through `roomCount` before the row and the pressed button
 * change.
 */
import { Component, booleanAttribute, computed, input, output, signal } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { HotelRatePlan } from '../../records';
import { roomCountsOf } from './room-counts';

/** Chooses the number of rooms, within the limits of the rate plan. */
@Component({
  selector: 'app-hotel-room-count',
  imports: [ThrottleClickDirective],
  template: `
    <button
      type="button"
      class="mvr-plain-button row"
      [disabled]="!canEditRoomCount()"
      [attr.aria-expanded]="canEditRoomCount() ? isShowCountOptions() : null"
      (throttleClick)="isShowCountOptions.set(!isShowCountOptions())"
    >
      <span class="label">房间数</span>
      <span class="mvr-grow">
        <b>{{ roomCount() }} 间</b>
        <span class="mvr-note">每间最多住2人</span>
      </span>
      @if (canEditRoomCount()) {
        <span class="mvr-fold"></span>
      }
    </button>
    @if (canEditRoomCount() && isShowCountOptions()) {
      <div class="counts" role="group" aria-label="房间数">
        @for (count of roomCountOptions(); track count) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="count === roomCount()"
            [attr.aria-label]="count + '间'"
            [throttleTime]="0"
            (throttleClick)="checkRoomCount(count)"
          >
            {{ count }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-inline: 16px;
      border-bottom: 1px solid var(--mvr-line);
    }
    .row {
      display: flex;
      align-items: center;
      width: 100%;
      min-height: 48px;
      padding: 0;
      color: var(--mvr-text);
    }
    .label {
      width: calc(100% * 3.5 / 12);
      color: var(--mvr-text-2);
    }
    b {
      margin-inline-end: 8px;
    }
    // Stands above the arrows of the rows below.
    .mvr-fold {
      margin-inline-end: 3px;
    }
    .counts {
      display: grid;
      grid-template-columns: repeat(5, 1fr);
      gap: 8px;
      padding-bottom: 12px;
    }
    .mvr-cell {
      min-height: 44px;
      font-size: 16px;
    }
  `,
})
export class HotelRoomCountComponent {
  readonly ratePlan = input.required<HotelRatePlan>();
  readonly roomCount = input<number>();
  /**
   * With `booleanAttribute`, the bare attribute counts as true and the text "false" as false. If
   * false, the row is disabled and the choices are hidden.
   */
  readonly canEditRoomCount = input(true, { transform: booleanAttribute });
  readonly onCountChange = output<number>();

  /**
   * For example, a minimum of 2, no maximum and a `roomCount` of 3 in the plan give 2 and 3,
   * because the default maximum of 5 is cut to 3. A plan without `roomCount` gives no choices.
   */
  protected readonly roomCountOptions = computed(() => roomCountsOf(this.ratePlan()));
  /**
   * The list starts unfolded, and choosing a number doesn't fold it.
   */
  protected readonly isShowCountOptions = signal(true);

  checkRoomCount(count: number): void {
    this.onCountChange.emit(count);
  }
}
