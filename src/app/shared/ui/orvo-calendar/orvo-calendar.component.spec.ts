/*
 * Tests the rendered calendar from the tap to the emitted days, with fake timers and with mocks
 * for the modal and the toast. `open` creates the component, records its `close` and `done` events
 * in one list to show their order, and returns helpers for tapping and for letting time pass. A
 * completed selection is emitted only after the calendar has slid out, so the tests wait before
 * they expect days.
 */
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { ToastService } from '@app/core/feedback/toast.service';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { OrvoCalendarComponent } from './orvo-calendar.component';

const modal = { animated: true, dismiss: vi.fn() };
const hint = { present: vi.fn(), dismiss: vi.fn() };
const toast = { dismiss: vi.fn(), createToast: vi.fn(async (_: { message: string }) => hint) };

async function open(options: CalendarOptions) {
  TestBed.configureTestingModule({
    providers: [
      { provide: ModalController, useValue: { getTop: async () => modal } },
      { provide: ToastService, useValue: toast },
    ],
  });
  const fixture = TestBed.createComponent(OrvoCalendarComponent);
  // The copy also keeps the defaults that the component writes into its options out of the object
  // of the test.
  fixture.componentRef.setInput('options', { startTime: '2026-01-01', ...options });
  const events: unknown[] = [];
  fixture.componentInstance.close.subscribe(() => events.push('close'));
  fixture.componentInstance.done.subscribe(days => events.push(days));
  const pass = async (time: number) => {
    await vi.advanceTimersByTimeAsync(time);
    fixture.detectChanges();
  };
  // Each further month is rendered by its own timer, so the days can't be tapped right after the
  // creation.
  await pass(300);
  const page: HTMLElement = fixture.nativeElement;
  const tap = async (label: string) => {
    // Compares only the beginning, because the weekday and any titles follow the date. January
    // 2027 has the same labels, but the first match is in January 2026.
    page.querySelector<HTMLElement>(`.panel [aria-label^="${label}"]`)!.click();
    await pass(0);
  };
  return { fixture, events, pass, tap };
}

// `performance` is included because the months use it to recognise double taps. `Date` stays real.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] }));
afterEach(() => {
  vi.useRealTimers();
  // The tests share the mocks, so calls left from one test would be counted in the next.
  vi.clearAllMocks();
});

// January 2026 begins on a Thursday, after 4 empty cells. The 20th is in cell 23, and 23 / 7 gives
// 3 full weeks. The 18th would give 3 too, but `startTime` is the day before, so the calendar
// scrolls to the 17th in cell 20, after 2 weeks.
it.each([
  ['2026-01-20', 3],
  ['2026-01-02', 0],
  ['2026-01-18', 2, '2026-01-17'],
])('opened for %s, scrolls past the %i weeks before', async (from, weeks, startTime = '2026-01-01') => {
  const { fixture } = await open({ selectedRange: { from, to: from }, startTime });
  const page: HTMLElement = fixture.nativeElement;
  page.querySelector('.panel')!.dispatchEvent(new Event('animationstart'));
  expect(page.querySelector('.months')!.scrollTop).toBe(weeks * 56);
});

it('emits the tapped day once, after it has slid out, even without an event for the end of the slide', async () => {
  const { events, pass, tap } = await open({ pickMode: 'single', disabledFunc: date => date.date() === 4 });
  await tap('1月4日');
  await pass(1000);
  expect(events).toEqual([]);
  // This tap starts the slide, so the next one is ignored. No `transitionend` is fired here, and
  // the timer closes the calendar after 500 + 100 ms.
  await tap('1月5日');
  await tap('1月6日');
  expect(events).toEqual([]);
  await pass(700);
  await pass(5000);
  expect(events).toEqual([['2026-01-05']]);
});

it('emits no day if the user closes it while it slides out, also from its window', async () => {
  const { events, pass, tap } = await open({ pickMode: 'single', isModal: true });
  await tap('1月5日');
  // Closing empties the days that the tap had stored but keeps the running timer. `done` therefore
  // follows later, with an empty list.
  await tap('关闭');
  expect(events).toEqual(['close']);
  await pass(700);
  expect(events).toEqual(['close', []]);
  expect(modal.dismiss).toHaveBeenCalledExactlyOnceWith({ days: [] });
});

it('asks for the end of a range, and closes this hint when the page removes the calendar', async () => {
  const options: CalendarOptions = { bottomTitleFunc: (_, isStart) => (isStart ? '去程' : '返程') };
  const { fixture, pass, tap } = await open(options);
  await tap('1月5日');
  expect(toast.createToast.mock.lastCall?.[0]).toMatchObject({ message: '请选择返程日期', duration: 30_000 });
  expect(hint.dismiss).not.toHaveBeenCalled();
  fixture.destroy();
  // The hint is closed through a promise, which needs this pass to resolve.
  await pass(0);
  expect(hint.dismiss).toHaveBeenCalledOnce();
});

it('a double tap on a day picks no range, two slower taps do', async () => {
  const { events, pass, tap } = await open({ bottomTitleFunc: () => '' });
  await tap('1月5日');
  await tap('1月5日');
  // Longer than the 700 ms in which a second tap on the same day is ignored.
  await pass(800);
  expect(events).toEqual([]);
  await tap('1月5日');
  await pass(700);
  expect(events).toEqual([['2026-01-05', '2026-01-05']]);
});

// In both cases the calendar shows a single selected day, which a tap would otherwise complete to
// a range. `isRangeComplete` prevents this in the first case, the different dates of `from` and
// `to` in the second.
it.each([
  ['has only one day, and the page says that it is complete', '2026-01-05', true],
  ['began before the first month of the calendar', '2025-12-30', undefined],
])('a tap starts a new range in place of one that %s', async (_, from, isRangeComplete) => {
  const selectedRange = { from, to: '2026-01-05' };
  const { events, pass, tap } = await open({ selectedRange, isRangeComplete, bottomTitleFunc: () => '' });
  await tap('1月7日');
  await pass(700);
  expect(events).toEqual([]);
  await tap('1月9日');
  await pass(700);
  expect(events).toEqual([['2026-01-07', '2026-01-09']]);
});

it('weeks from Monday end with the two weekend days in their colour', async () => {
  const { fixture } = await open({ weekStart: 1 });
  const days = [...(fixture.nativeElement as HTMLElement).querySelectorAll('.weeks span')];
  const names = (found: Element[]) => found.map(day => day.textContent).join('');
  expect(names(days)).toBe('一二三四五六日');
  expect(names(days.filter(day => day.className === 'weekend'))).toBe('六日');
});
