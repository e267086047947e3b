/*
 * Takes the count through a finished search, a running one and a list with more results, comparing
 * the text before and after the 500 ms delay.
 */
import { TestBed } from '@angular/core/testing';
import { FoundCountComponent } from './found-count.component';

it('announces the number of results of each search, once its element is in the page', async () => {
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(FoundCountComponent);
  const textFor = (count: number | undefined, hasMore = false) => {
    fixture.componentRef.setInput('count', count);
    fixture.componentRef.setInput('hasMore', hasMore);
    fixture.detectChanges();
    const before = fixture.nativeElement.textContent;
    vi.advanceTimersByTime(500);
    fixture.detectChanges();
    return [before, fixture.nativeElement.textContent];
  };
  expect(textFor(22)).toEqual(['', '共22条结果']);
  // The old text remains when a search starts, and is cleared only after the delay.
  expect(textFor(undefined)).toEqual(['共22条结果', '']);
  expect(textFor(20, true)).toEqual(['', '已显示前20条结果']);
  vi.useRealTimers();
});
