import { ChangeDetectorRef, Component, inject, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { CalendarDay, CalendarMonth } from './calendar-day';
import { CalendarDayUtils } from './calendar-day-utils';

/** The days of one month. They are shared with the calendar, which says when they have changed. */
@Component({
  selector: 'app-calendar-month',
  imports: [ThrottleClickDirective],
  template: `
    @if (showItems()) {
      @for (day of month().days; track $index) {
        @if (day) {
          <button
            type="button"
            [class]="look(day)"
            [attr.aria-label]="label(day)"
            [attr.aria-pressed]="day.isSelected"
            [attr.aria-disabled]="day.isDisabled || null"
            [tabIndex]="day.isDisabled ? -1 : 0"
            (throttleClick)="clickDay.emit(day)"
          >
            <small>{{ day.topTitle }}</small>
            <b>{{ day.title }}</b>
            <small>{{ day.bottomTitle }}</small>
          </button>
        } @else {
          <i></i>
        }
      }
    }
  `,
  styleUrl: './calendar-month.component.scss',
  host: { '[style.--rows]': 'rows()' },
})
export class CalendarMonthComponent {
  readonly month = input.required<CalendarMonth>();
  readonly showItems = input(false);
  readonly clickDay = output<CalendarDay>();
  private readonly view = inject(ChangeDetectorRef);

  get monthIndex(): number {
    return this.month().original.month;
  }

  reset(): void {
    CalendarDayUtils.clearSelection([this.month()]);
    this.refresh();
  }

  /** Draws the days again after their marks have changed. */
  refresh(): void {
    this.view.markForCheck();
  }

  protected rows(): number {
    return Math.max(5, Math.ceil(this.month().days.length / 7));
  }

  protected look(day: CalendarDay): string {
    const marks = [
      day.isSelected ? 'picked' : day.isSelectedInRange ? 'between' : day.isDisabled ? 'disabled' : '',
      day.isWeekend ? 'weekend' : '',
      day.isHoliday ? 'holiday' : '',
    ];
    return marks.join(' ');
  }

  protected label(day: CalendarDay): string {
    return `${this.monthIndex + 1}月${day.date.date()}日 ${day.topTitle} ${day.bottomTitle ?? ''}`.trim();
  }
}
