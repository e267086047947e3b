import { ChangeDetectorRef, Component, inject, input, output } from '@angular/core';
import type { CalendarDay, CalendarMonth } from './calendar-day';
import { CalendarDayUtils } from './calendar-day-utils';

/** A second tap on the same day within this many milliseconds is ignored as part of a double tap. */
const doubleTapTime = 700;

/**
 * The days of one month in the calendar. The calendar changes the day objects and then calls `refresh`. Each
 * month has a single click listener for all its days: the calendar shows about 400 days, and a directive for
 * each of them would slow down its opening.
 */
@Component({
  selector: 'app-calendar-month',
  template: `
    @if (showItems()) {
      @for (day of month().days; track $index) {
        @if (day) {
          <button
            [class]="look(day)"
            [style.grid-column-start]="day.date.date() === 1 ? $index + 1 : null"
            [attr.aria-label]="label(day)"
            [attr.aria-pressed]="day.isSelected || null"
            [attr.aria-disabled]="day.isDisabled || null"
            [attr.tabindex]="day.isDisabled ? -1 : null"
          >
            @if (day.topTitle) {
              <small class="top">{{ day.topTitle }}</small>
            }
            {{ day.title }}
            @if (day.bottomTitle) {
              <small>{{ day.bottomTitle }}</small>
            }
          </button>
        }
      }
    }
  `,
  styleUrl: './calendar-month.component.scss',
  host: { '(click)': 'tap($event)' },
})
export class CalendarMonthComponent {
  readonly month = input.required<CalendarMonth>();
  readonly showItems = input(false);
  readonly clickDay = output<CalendarDay>();

  private readonly view = inject(ChangeDetectorRef);
  private lastTap?: { day: CalendarDay; time: number };

  get monthIndex(): number {
    return this.month().original.month;
  }

  reset(): void {
    CalendarDayUtils.clearSelection([this.month()]);
    this.refresh();
  }

  /** Updates the view after the calendar has changed the selected days. */
  refresh(): void {
    this.view.markForCheck();
  }

  protected tap(event: Event): void {
    event.stopPropagation();
    const cell = (event.target as Element).closest('button');
    if (!cell) return;
    const days = this.month().days.filter(day => !!day);
    const day = days[Array.from(cell.parentElement!.children).indexOf(cell)];
    const time = performance.now();
    if (this.lastTap?.day === day && time - this.lastTap.time < doubleTapTime) return;
    this.lastTap = { day, time };
    this.clickDay.emit(day);
  }

  protected look(day: CalendarDay): string {
    const state = day.isSelected
      ? 'picked'
      : day.isSelectedInRange
        ? 'between'
        : day.isDisabled
          ? 'disabled'
          : day.isWeekend
            ? 'weekend'
            : '';
    return day.isHoliday ? state + ' holiday' : state;
  }

  protected label(day: CalendarDay): string {
    const date = day.date.format('M月D日 dddd');
    if (!day.topTitle && !day.bottomTitle) return date;
    // Includes the visible texts of the day, because users of voice control say what they see.
    return [date, day.topTitle, day.title, day.bottomTitle].filter(Boolean).join(' ');
  }
}
