/*
 * Shows the check-in and check-out dates as one large button. It doesn't change the dates itself:
 * a tap sends `pick`, and the parent passes in new `days`. `ends` prepares the texts for each day,
 * and an empty list gives the prompt and hides the number of nights. A projected `p` is placed
 * below the button, other content inside it.
 */
import { Component, computed, input, output } from '@angular/core';
import { dayWord } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';

/**
 * The dates in a hotel search form. The projected content shows the number of nights. A projected `p` is a note
 * below the dates.
 */
@Component({
  selector: 'app-hotel-form-stay',
  imports: [FormatDatePipe, ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-plain-button" (throttleClick)="pick.emit()">
      <!-- The browser's translation would replace these texts, and Angular couldn't change them any more. -->
      @for (end of ends(); track end.what) {
        <span translate="no">
          <span class="mvr-visually-hidden">{{ end.what }}</span>
          <strong>{{ end.day | formatDate: format() }}</strong>
          <span class="mvr-note">{{ end.word }}</span>
        </span>
        @if ($first) {
          <span class="dash" aria-hidden="true"></span>
        }
      } @empty {
        <span class="empty">请选择时间</span>
      }
      @if (days().length) {
        <span class="nights" translate="no"><ng-content /></span>
      }
    </button>
    <ng-content select="p" />
  `,
  styles: `
    :host {
      display: block;
      border-bottom: 1px solid var(--mvr-line);
    }
    button {
      display: flex;
      align-items: center;
      gap: 12px;
      width: 100%;
      min-height: 56px;
      padding: 0;
      font-size: 16px;
      word-break: keep-all;
    }
    strong {
      font-size: 18px;
      font-weight: 600;
      font-variant-numeric: tabular-nums;
    }
    // Allows a line break before the weekday.
    .mvr-note {
      display: inline-block;
      margin-inline-start: 4px;
    }
    .dash {
      width: 12px;
      border-top: 1.5px solid var(--mvr-outline);
    }
    .empty {
      color: var(--mvr-placeholder);
    }
    .nights {
      margin-inline-start: auto;
      padding: 2px 8px;
      border: 1px solid var(--mvr-line);
      border-radius: 10px;
      color: var(--mvr-text-2);
      font-size: 12px;
      white-space: nowrap;
    }
    @media (max-width: 350px) {
      button {
        gap: 6px;
      }
      strong {
        font-size: 15px;
      }
      .mvr-note {
        margin-inline-start: 2px;
      }
      .dash {
        width: 8px;
      }
      .nights {
        padding-inline: 5px;
      }
    }
  `,
})
export class HotelFormStayComponent {
  /** Check-in and check-out; empty until the user has chosen them. */
  readonly days = input.required<readonly string[]>();
  /**
   * Comes from the parent, so the word beside each date is computed again when the parent passes
   * in another day.
   */
  readonly today = input.required<string>();
  /**
   * The pattern for the `formatDate` pipe. The default has the month and the day but no year.
   */
  readonly format = input('M月D日');
  /**
   * Carries no value. The parent already has the dates and decides how the user picks new ones.
   */
  readonly pick = output<void>();

  /**
   * The position alone decides the label: index 0 is falsy and gives "入住", a later index gives
   * "离店". So `days` must have check-in first and at most one day after it, because the template
   * tracks the entries by this label and a third day would repeat it. As the labels stay the same,
   * new dates change only the texts inside the existing elements. A single day gives just the
   * check-in entry.
   */
  protected readonly ends = computed(() =>
    this.days().map((day, index) => ({
      day,
      word: dayWord(day, this.today()),
      what: index ? '离店' : '入住',
    })),
  );
}
