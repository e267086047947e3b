import {
  Component,
  ElementRef,
  afterRenderEffect,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { DateValue, Dayjs } from '@app/shared/format/dates/dayjs';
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
  readonly dateChange = output<string>();
  readonly showCalendar = output<void>();

  private readonly shownDate = linkedSignal(() => this.selectedDate());
  readonly list = linkedSignal(() => buildDateStrip(this.shownDate(), this.startDate()));

  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  private firstDay?: Dayjs;
  /** The first day and the selected one of the strip that `showSelected` has last scrolled. */
  private shown = '';

  constructor() {
    afterRenderEffect(() => this.showSelected(this.list()));
  }

  /**
   * Selects `date` instead of the day that the user has tapped. For pages that can't accept the tapped day.
   */
  resetSelectDate(date: DateValue): void {
    this.shownDate.set(date);
    this.list.set(buildDateStrip(date, this.startDate()));
    this.shown = '';
  }

  protected pick(day: DatePickBarDay): void {
    if (day.isSelected) return;
    this.list.update(days => days.map(other => ({ ...other, isSelected: other === day })));
    this.dateChange.emit(day.date.format('YYYY-MM-DD'));
  }

  /**
   * Scrolls the selected day to the middle of the strip, but only once: afterwards, the strip stays where the
   * user has scrolled it.
   */
  private showSelected(days: readonly DatePickBarDay[]): void {
    const index = days.findIndex(day => day.isSelected);
    // Without a valid date, the strip is empty.
    if (index < 0) return;
    const shown = `${days[0].formatedDate} ${days[index].formatedDate}`;
    if (shown === this.shown) return;
    const strip = this.strip().nativeElement;
    const { offsetLeft, offsetWidth } = strip.children[index] as HTMLElement;
    const left = offsetLeft - (strip.clientWidth - offsetWidth) / 2;
    // A new strip opens at the selected day at once. If the strip begins on another day than before, the days
    // keep their places at first. Then the strip scrolls smoothly.
    const moved = days[0].date.diff(this.firstDay, 'day') * offsetWidth;
    strip.style.scrollBehavior = 'auto';
    strip.scrollLeft = this.firstDay ? strip.scrollLeft - moved : left;
    strip.style.scrollBehavior = '';
    strip.scrollLeft = left;
    this.firstDay = days[0].date;
    this.shown = shown;
  }
}
