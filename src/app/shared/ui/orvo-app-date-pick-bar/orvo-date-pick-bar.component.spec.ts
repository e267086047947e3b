import { TestBed } from '@angular/core/testing';
import { onTestFinished } from 'vitest';
import { buildDateStrip } from './date-strip';
import { OrvoDatePickBarComponent } from './orvo-date-pick-bar.component';

describe('buildDateStrip', () => {
  it.each([
    // Each line: selected day, start day, text of the first cell, index of the selected cell, number of cells
    ['2026-03-06', '2026-03-06', '03.06', 0, 14],
    ['2026-03-11', '2026-03-06', '03.06', 5, 14],
    ['2026-03-19', '2026-03-06', '03.06', 13, 14],
    ['2026-03-26', '2026-03-06', '03.19', 7, 14],
    ['2026-03-04', '2026-03-06', '03.04', 0, 16],
  ])('with %s selected, starts from %s', (selected, start, first, index, count) => {
    const strip = buildDateStrip(selected, start);
    expect(strip[0].formatedDate).toBe(first);
    expect(strip.findIndex(day => day.isSelected)).toBe(index);
    expect(strip).toHaveLength(count);
  });

  it('starts at tomorrow if that is selected without a start day, however late today is', () => {
    vi.useFakeTimers({ now: new Date(2026, 2, 6, 23, 30) });
    expect(buildDateStrip('2026-03-07')[0]).toMatchObject({ formatedDate: '03.07', week: '周六' });
    vi.useRealTimers();
  });
});

it('emits another day once, and goes back if the page refuses it', async () => {
  const fixture = TestBed.createComponent(OrvoDatePickBarComponent);
  fixture.componentRef.setInput('selectedDate', '2026-03-08');
  fixture.componentRef.setInput('startDate', '2026-03-06');
  await fixture.whenStable();
  const bar = fixture.componentInstance;
  const picked: string[] = [];
  bar.dateChange.subscribe(date => picked.push(date));
  const cells: HTMLElement[] = fixture.nativeElement.querySelectorAll('.day');
  cells[2].click();
  cells[4].click();
  expect(picked).toEqual(['2026-03-10']);
  bar.resetSelectDate('2026-03-08');
  await fixture.whenStable();
  expect(fixture.nativeElement.querySelector('.selected .date').textContent).toBe('03.08');
  expect(picked).toHaveLength(1);
});

it('emits the tapped day, too, if the phone has changed its time zone during a flight to the west', async () => {
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.stubEnv('TZ', 'Asia/Shanghai');
  const fixture = TestBed.createComponent(OrvoDatePickBarComponent);
  fixture.componentRef.setInput('selectedDate', '2026-03-08');
  await fixture.whenStable();
  const picked: string[] = [];
  fixture.componentInstance.dateChange.subscribe(date => picked.push(date));
  vi.stubEnv('TZ', 'Europe/Paris');
  fixture.nativeElement.querySelectorAll('.day')[2].click();
  expect(picked).toEqual(['2026-03-10']);
});
