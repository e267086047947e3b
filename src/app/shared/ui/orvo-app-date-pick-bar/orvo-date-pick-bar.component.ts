import {
  Component,
  DestroyRef,
  ElementRef,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { DateValue } from '@app/shared/format/dates/dayjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DatePickBarDay, buildDateStrip } from './date-strip';

/** A bar with the days around the selected one, above a result list. A tap on a day selects it. */
@Component({
  selector: 'orvo-app-date-pick-bar',
  imports: [ThrottleClickDirective],
  templateUrl: './orvo-date-pick-bar.component.html',
  styleUrl: './orvo-date-pick-bar.component.scss',
})
export class OrvoDatePickBarComponent {
  readonly selectedDate = input<DateValue | null>();
  readonly startDate = input<DateValue | null>();
  /** The last day that can be selected. By default there is no limit. */
  readonly endDate = input<DateValue | null>();
  readonly dateChange = output<string>();
  readonly showCalendar = output<void>();

  private readonly shownDate = linkedSignal(() => this.selectedDate());
  readonly list = linkedSignal(() => buildDateStrip(this.shownDate(), this.startDate(), this.endDate()));

  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private scrollTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    effect(() => {
      this.shownDate();
      this.startDate();
      this.scrollSoon();
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.scrollTimer));
  }

  /**
   * Selects `date` instead of the day that the user has tapped. For pages that can't accept the tapped day.
   */
  resetSelectDate(date: DateValue): void {
    this.shownDate.set(date);
    this.list.set(buildDateStrip(date, this.startDate(), this.endDate()));
    this.scrollSoon();
  }

  protected pick(day: DatePickBarDay): void {
    if (day.isSelected) return;
    this.list.update(days => days.map(other => ({ ...other, isSelected: other === day })));
    this.scrollTo(this.list().findIndex(other => other.isSelected));
    this.dateChange.emit(DateUtils.getYearMmDd(day.date));
  }

  // Scrolls with a delay, because the page transition may still be running.
  private scrollSoon(): void {
    clearTimeout(this.scrollTimer);
    this.scrollTimer = setTimeout(() => this.scrollTo(this.list().findIndex(day => day.isSelected)), 500);
  }

  private scrollTo(index: number): void {
    const strip = this.strip().nativeElement;
    const cell = strip.children[index] as HTMLElement | undefined;
    if (cell) strip.scrollLeft = cell.offsetLeft - (strip.clientWidth - cell.offsetWidth) / 2;
  }
}
