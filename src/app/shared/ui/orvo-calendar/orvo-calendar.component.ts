import { CdkTrapFocus } from '@angular/cdk/a11y';
import {
  Component,
  DestroyRef,
  ElementRef,
  OnInit,
  afterNextRender,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { closeOnBackButton } from '@app/core/feedback/close-on-back-button';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { ToastService } from '@app/core/feedback/toast.service';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { dayNumber } from '@app/shared/format/dates/date-range';
import { type DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CALENDAR_MONTH_COUNT, CalendarPickMode } from '@app/shared/format/dates/holiday-calendar';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import type { CalendarDay, CalendarMonth } from './calendar-day';
import { CalendarDayUtils } from './calendar-day-utils';
import { CalendarMonthComponent } from './calendar-month.component';
import { CalendarService } from './calendar.service';
import { pickRangeDay } from './pick-range-day';

const slideTime = 500;
/** The height of a week in px, as in the styles. */
const rowHeight = 56;

/**
 * Whether the user's first tap starts a new range. The calendar's selected days can't show this: if a stay
 * began last month, the calendar has only its last day.
 */
const startsNewRange = ({ isRangeComplete, selectedRange }: CalendarOptions): boolean =>
  isRangeComplete || (!!selectedRange && dayNumber(selectedRange.from) !== dayNumber(selectedRange.to));

/**
 * A calendar of 13 months in which the user selects a day or a range. It is shown in a modal or as part of a
 * page.
 */
@Component({
  selector: 'app-orvo-calendar',
  imports: [CalendarMonthComponent, CdkTrapFocus, ThrottleClickDirective],
  templateUrl: './orvo-calendar.component.html',
  styleUrl: './orvo-calendar.component.scss',
  host: {
    class: 'mvr-overlay',
    '[class.leaving]': "calendarState() === 'out'",
    '(keydown.escape)': 'onClose()',
  },
})
export class OrvoCalendarComponent implements OnInit {
  readonly options = input<CalendarOptions>();
  readonly change = output<CalendarDay[]>();
  readonly done = output<string[]>();
  readonly close = output<void>();

  protected readonly weeks = signal<string[]>([]);
  protected readonly months = signal<CalendarMonth[]>([]);
  protected readonly calendarState = signal<'in' | 'out'>('in');
  protected readonly isOpening = signal(true);
  protected readonly isModal = computed(() => !!this.options()?.isModal);
  /**
   * The indexes of the first and the last rendered month. When the calendar opens, no month is rendered, so
   * `last` is less than `first`. The months are then added one by one.
   */
  protected readonly drawn = signal<[first: number, last: number]>([0, -1]);

  private pickMode: CalendarPickMode = CalendarPickMode.range;
  private currentDays: string[] = [];
  private hasLeft = false;
  private hasBegun = false;
  private hint?: Promise<HTMLIonToastElement>;
  private leaveTimer?: ReturnType<typeof setTimeout>;
  private drawTimer?: ReturnType<typeof setTimeout>;

  private readonly calendar = inject(CalendarService);
  private readonly toast = inject(ToastService);
  private readonly windows = inject(ModalController);
  private readonly window = inject(IonModalToken, { optional: true });
  private readonly grids = viewChildren(CalendarMonthComponent);
  private readonly list = viewChild<ElementRef<HTMLElement>>('list');

  constructor() {
    this.window?.classList.add('mvr-calendar');
    closeOnBackButton(
      () => true,
      () => this.calendarState() === 'in' && this.onClose(),
    );
    afterNextRender(() => this.drawMore());
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(this.leaveTimer);
      clearTimeout(this.drawTimer);
      this.closeHint();
    });
  }

  ngOnInit(): void {
    const options = this.options();
    if (!options) return;
    this.weeks.set(this.calendar.adjustWeeks(options.weekStart));
    this.months.set(this.calendar.createCalendar(options.startTime, CALENDAR_MONTH_COUNT, options));
    // `options` belongs to the page that opened the calendar. Write the defaults into this object, so that
    // the page can read them, too.
    this.pickMode = options.pickMode ??= CalendarPickMode.range;
    options.canPickSameDay ??= true;
    const picked = this.pickedMonth();
    this.drawn.set([picked, picked - 1]);
  }

  protected clickDay(day: CalendarDay): void {
    const options = this.options();
    if (!options || day.isDisabled || this.calendarState() === 'out') return;
    if (this.pickMode === CalendarPickMode.single) {
      CalendarDayUtils.clearSelection(this.months());
      day.isSelected = true;
      this.onComplete(options);
    } else if (this.pickMode === CalendarPickMode.range) {
      if (!this.hasBegun && startsNewRange(options)) CalendarDayUtils.clearSelection(this.months());
      this.hasBegun = true;
      const { picked, isComplete } = pickRangeDay(this.months(), day, options);
      if (isComplete) this.onComplete(options);
      else this.askForEnd(`请选择${CalendarDayUtils.getBottomTitle(day.date, false, options) ?? ''}日期`);
      this.change.emit(picked);
    }
    this.grids().forEach(grid => grid.refresh());
  }

  protected onClose(): void {
    if (!this.isOpening()) return;
    this.currentDays = [];
    this.isOpening.set(false);
    this.leave();
    this.close.emit();
  }

  /** Called when the opening animation starts. Before that, the months are hidden and can't be scrolled. */
  protected slideStarted(event: AnimationEvent): void {
    if (event.target === event.currentTarget) this.showPickedDay();
  }

  protected slideEnded(event: TransitionEvent): void {
    if (event.target === event.currentTarget && event.propertyName === 'transform') this.dismiss();
  }

  private onComplete(options: CalendarOptions): void {
    CalendarDayUtils.getSelectedDays(this.months()).subscribe(days => {
      this.currentDays = CalendarDayUtils.formatSelectedDays(days, options);
    });
    this.leave();
  }

  private leave(): void {
    this.calendarState.set('out');
    this.window?.classList.add('leaving');
    this.closeHint();
    // Close the calendar even without a `transitionend` event. The browser fires none if the page is hidden
    // or the user has turned off animations.
    this.leaveTimer ??= setTimeout(() => this.dismiss(), slideTime + 100);
  }

  private dismiss(): void {
    if (this.calendarState() === 'in' || this.hasLeft) return;
    this.hasLeft = true;
    this.done.emit(this.currentDays);
    if (this.isModal()) void this.dismissModal();
  }

  private async dismissModal(): Promise<void> {
    const modal = this.window ?? (await this.windows.getTop());
    if (!modal) return;
    modal.animated = false; // the panel has already slid away
    await modal.dismiss({ days: this.currentDays });
  }

  private askForEnd(message: string): void {
    this.closeHint();
    this.hint = this.showHint(message);
  }

  private async showHint(message: string): Promise<HTMLIonToastElement> {
    await this.toast.dismiss();
    const toast = await this.toast.createToast({
      message,
      duration: 30_000,
      position: 'bottom',
      cssClass: ['toast-css', 'mvr-tap-through'],
      keyboardClose: true,
    });
    await toast.present();
    return toast;
  }

  /** Closes the hint for selecting the end of the range, even if it is still opening. */
  private closeHint(): void {
    void this.hint?.then(toast => toast.dismiss());
    this.hint = undefined;
  }

  /** The selected day, to which the calendar scrolls, or the current day if no day is selected. */
  private pickedDay(): DateValue {
    const { selectedRange, startTime, today } = this.options() ?? {};
    const day = selectedRange?.from ?? today ?? chineseToday();
    // After midnight, last night can still be booked in hotels. On Sundays, it stands in the week above.
    return startTime && dayjs(startTime).add(1, 'day').isSame(day, 'day') ? startTime : day;
  }

  private pickedMonth(): number {
    const day = dayjs(this.pickedDay());
    return Math.max(
      0,
      this.months().findIndex(month => month.original.date.isSame(day, 'month')),
    );
  }

  /**
   * Scrolls to the week of the selected day, or to the current week if no day is selected. The calendar
   * consists of whole months, so it would otherwise open at the first day of its first month.
   */
  private showPickedDay(): void {
    const index = this.pickedMonth();
    const list = this.list()?.nativeElement;
    const section = list?.children[index] as HTMLElement | undefined;
    if (!list || !section) return;
    const picked = dayNumber(this.pickedDay());
    const cell = this.months()[index].days.findIndex(day => day && dayNumber(day.date) === picked);
    list.scrollTop = section.offsetTop + Math.max(0, Math.floor(cell / 7)) * rowHeight;
  }

  /**
   * Renders the months one by one, starting with the visible ones. Rendering all months at once would block
   * the opening animation and taps.
   */
  private drawMore(): void {
    const [first, last] = this.drawn();
    const end = this.months().length - 1;
    if (first === 0 && last >= end) return;
    this.drawTimer = setTimeout(() => {
      this.drawn.set(last < end ? [first, last + 1] : [first - 1, last]);
      this.drawMore();
    });
  }
}
