/*
 * Runs `RowWindow` on 200 rows of 100 px, with a bare div whose `scrollTop` is set by hand before
 * each scroll event.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RowWindow } from './row-window';

it('renders only the rows around the screen, and keeps the height of the whole list', () => {
  const all = signal(Array.from({ length: 200 }, (_, index) => index));
  const list = TestBed.runInInjectionContext(() => new RowWindow(all, 100));
  TestBed.tick();
  // The timer for the spare rows has not fired yet, so the window is exactly one screen high.
  expect(list.rows()).toHaveLength(Math.ceil(innerHeight / 100));
  const scroll = document.createElement('div');
  list.follow(scroll);
  const screenRows = Math.ceil(innerHeight / 100);
  for (const scrollTop of [0, 450, innerHeight, innerHeight + 1, 9990, 20_000 - innerHeight]) {
    Object.defineProperty(scroll, 'scrollTop', { value: scrollTop, configurable: true });
    scroll.dispatchEvent(new Event('scroll'));
    const rows = list.rows();
    // A scroll event adds the spare rows without waiting for the timer: 2 × 8 + 4 = 20 more than
    // the screen needs, which stays below 30.
    expect(rows.length).toBeLessThan(screenRows + 30);
    expect(rows).toEqual(
      expect.arrayContaining([scrollTop / 100, (scrollTop + innerHeight - 1) / 100].map(Math.floor)),
    );
    expect(list.isFarDown()).toBe(scrollTop > innerHeight);
    expect(list.before()).toBe(rows[0] * 100);
    expect(list.before() + rows.length * 100 + list.after()).toBe(20_000);
  }
  // If a shorter list arrives while the page is still scrolled down, its rows must be shown at once.
  all.set([1, 2]);
  expect([list.rows(), list.before(), list.after()]).toEqual([[1, 2], 0, 0]);
});
