/*
 * Tests how a `PagedList` orders, cancels and repeats its requests, and how `PagedListComponent`
 * reacts to it. The list gets a loader that sends nothing but records each request in `calls` with
 * a `Subject` as its response. A test triggers requests with `search`, `loadMore` or `refresh`,
 * then answers them by their index in `calls`, in whatever order the case needs. A request that
 * the test didn't trigger itself, but that shows up in `calls`, was sent by the list or the
 * component.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ToastController } from '@app/core/feedback/overlay-controllers';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { isLoadingSilently, loadSilently } from '@app/core/http/load-silently';
import { FakeOverlay } from '@testing/overlays';
import { LoadedPage, PagedList, PageRequest, nextPageNumber } from './paged-list';
import { PagedListComponent } from './paged-list.component';

/**
 * A `Subject` lets a test answer a request late, out of order, with an error or not at all.
 */
type Answer = Subject<LoadedPage<string, number>>;
/**
 * For example, `rows('a', 2)` is ['a0', 'a1']. The prefix tells which response a row came from.
 */
const rows = (prefix: string, count: number) => Array.from({ length: count }, (_, i) => prefix + i);

function setUp() {
  const calls: (PageRequest<number> & { answer: Answer; isSilent: boolean })[] = [];
  const list = TestBed.runInInjectionContext(
    () =>
      new PagedList<string>(request => {
        const answer: Answer = new Subject();
        // `isLoadingSilently` is read while the loader runs, since it describes the call in
        // progress and may have changed when the test looks at it.
        calls.push({ ...request, answer, isSilent: isLoadingSilently() });
        return answer;
      }),
  );
  return { list, calls };
}

/**
 * The spy sits on the prototype, so it catches toasts from whichever instance is injected.
 * `mockClear` below resets only the recorded calls; the fake overlay stays in place for the next
 * test.
 */
const toasts = vi
  .spyOn(ToastController.prototype, 'create')
  .mockResolvedValue(new FakeOverlay('toast', {}) as never);
const refusal = new AppError(ErrorType.business, 1, '查询过于频繁');
afterEach(() => toasts.mockClear());

describe('PagedList', () => {
  it('drops the late response to an earlier search', () => {
    const { list, calls } = setUp();
    list.search('张');
    list.search('李');
    calls[1].answer.next({ rows: rows('李', 9), next: 2 });
    // This late response has no `next`. If it counted, the list would also forget that page 2 of
    // '李' can be loaded.
    calls[0].answer.next({ rows: rows('张', 9) });
    expect(list.rows()).toEqual(rows('李', 9));
    list.loadMore();
    expect(calls[2]).toMatchObject({ keyword: '李', after: 2 });
  });

  it('loads the next page while all rows are hidden, and is empty only after the last page', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: [], next: 2 });
    expect(list.status()).toBe('loading');
    // Nobody called `loadMore`: the list sent this second request itself, because the first page
    // had no rows but named a next one.
    calls[1].answer.next({ rows: rows('a', 2), next: 3 });
    expect(list.status()).toBe('rows');
    list.loadMore();
    calls[2].answer.next({ rows: [] });
    expect(calls).toHaveLength(3);
    expect([list.complete(), list.hasMore()]).toEqual([true, false]);
    list.search('none');
    calls[3].answer.next({ rows: [] });
    expect(list.status()).toBe('empty');
  });

  it('requests a failed page again, and sends one request for two pulls', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.loadMore();
    list.loadMore();
    expect(calls).toHaveLength(2);
    calls[1].answer.error(new Error('offline'));
    expect([list.rows().length, list.status(), list.hasFailedFurther()]).toEqual([9, 'rows', true]);
    // When the user returns to the page, the page calls `search` with the same keyword again. The list must
    // then send no request and keep its rows.
    list.search();
    expect(calls).toHaveLength(2);
    // The failed page is asked for again with the same `after`, 2, so no page is skipped.
    list.loadMore();
    expect([calls[2].after, list.hasFailedFurther()]).toEqual([2, false]);
  });

  it('keeps the rows while it refreshes', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.refresh();
    calls[1].answer.error(new Error('offline'));
    // `hasFailedFurther` is about pages after the first, so a failed refresh leaves it false.
    expect([list.rows().length, list.hasFailedFurther()]).toEqual([9, false]);
    list.refresh();
    expect(list.rows()).toHaveLength(9);
    calls[2].answer.next({ rows: ['new'] });
    expect(list.rows()).toEqual(['new']);
  });

  it('loads the next page after a refresh if the user reached the end meanwhile', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.refresh();
    list.loadMore();
    calls[1].answer.next({ rows: rows('b', 9), next: 2 });
    // With `?.`, a missing request fails the comparison instead of throwing a TypeError.
    expect(calls[2]?.after).toBe(2);
  });

  it('loads the next page after a refresh that cancelled its request', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.loadMore();
    list.refresh();
    // `calls[1]` is never answered, as the refresh has cancelled it. The wish for the next page
    // survives, so `calls[3]` follows without another `loadMore`.
    calls[2].answer.next({ rows: rows('b', 9), next: 2 });
    calls[3].answer.next({ rows: rows('c', 9) });
    expect(list.rows()).toEqual([...rows('b', 9), ...rows('c', 9)]);
  });

  it('loads the first page again if the last refresh failed', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.refresh();
    calls[1].answer.error(new Error('offline'));
    list.loadMore();
    // Though page 2 was known, `after` is undefined, which asks for the first page. Its rows then
    // replace the old ones instead of being added to them.
    expect(calls[2].after).toBeUndefined();
    calls[2].answer.next({ rows: rows('b', 9) });
    expect(list.rows()).toEqual(rows('b', 9));
  });

  it('does not bring back a row that was removed while the next page was loading', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.loadMore();
    // Removes 'a0' while page 2 is on its way. The response must be added to the rows as they are
    // then, not to a copy from the time of the request.
    list.update(all => all.slice(1));
    calls[1].answer.next({ rows: ['b'] });
    expect(list.rows()).toEqual([...rows('a', 9).slice(1), 'b']);
  });

  it('shows a refusal in a toast while rows stay, otherwise the page shows it in their place', () => {
    const { list, calls } = setUp();
    // Lets the newest request fail and returns the number of toasts so far. The counts below add
    // up over the test: 1, 2, and still 2 after the silent refresh.
    const toastsAfter = (load: () => void): number => {
      load();
      calls.at(-1)!.answer.error(refusal);
      return toasts.mock.calls.length;
    };
    expect([toastsAfter(() => list.search()), list.status()]).toEqual([0, 'failed']);
    // After a failure without rows, the same keyword sends a new request. With rows on screen, it
    // wouldn't.
    list.search();
    calls[1].answer.next({ rows: rows('a', 9), next: 2 });
    expect(toastsAfter(() => list.loadMore())).toBe(1);
    expect(toastsAfter(() => list.refresh())).toBe(2);
    expect(toastsAfter(() => loadSilently(() => list.refresh()))).toBe(2);
    expect(list.rows()).toHaveLength(9);
  });

  it('a search that keeps the old rows removes them if it is refused', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9) });
    // A refresh with a keyword is a new search that leaves the old rows in place until its
    // response arrives.
    list.refresh('李');
    expect([list.rows().length, calls[1].keyword]).toEqual([9, '李']);
    // A refresh replaces the request, but the rows are still those of the search before.
    list.refresh();
    calls[2].answer.error(refusal);
    // The rows belong to another keyword than the refused one, so they go. The error then takes
    // their place, and no toast is needed.
    expect([list.rows(), list.status(), list.error()]).toEqual([[], 'failed', refusal]);
    expect(toasts).not.toHaveBeenCalled();
  });

  it('refreshes silently: as many rows as before, at once, and the old ones if that fails', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    list.loadMore();
    calls[1].answer.next({ rows: rows('b', 9), next: 3 });
    const old = list.rows();

    loadSilently(() => list.refresh());
    calls[2].answer.next({ rows: rows('c', 9), next: 2 });
    // 18 rows were shown and only 9 have arrived, so the list requests page 2 as well and swaps
    // the rows once both are there.
    expect([list.rows(), list.complete()]).toEqual([old, true]);
    // The second half fails, so the 9 rows that did arrive are dropped, too, and the list looks as
    // if no refresh had happened.
    calls[3].answer.error(new Error('refused'));
    expect([list.rows(), list.complete(), list.error(), list.hasMore()]).toEqual([
      old,
      true,
      undefined,
      true,
    ]);

    loadSilently(() => list.refresh());
    // The user reaches the end of the list meanwhile: the next page follows the refresh.
    list.loadMore();
    calls[4].answer.next({ rows: rows('d', 9), next: 2 });
    calls[5].answer.next({ rows: rows('e', 9), next: 3 });
    expect(list.rows()).toEqual([...rows('d', 9), ...rows('e', 9)]);
    // The refresh took two pages, so the page the user waits for is the one after 3.
    expect(calls[6]).toMatchObject({ after: 3 });
  });

  it('loads the next page after two silent refreshes if the user reached the end during the first', () => {
    const { list, calls } = setUp();
    const refresh = () => loadSilently(() => list.refresh());
    list.search();
    calls[0].answer.next({ rows: rows('a', 2), next: 2 });
    refresh();
    list.loadMore();
    refresh();
    // Two rows are as many as before, so this one response completes the refresh, and the
    // postponed next page is due.
    calls[2].answer.next({ rows: rows('b', 2), next: 2 });
    expect(calls[3]).toMatchObject({ after: 2 });
  });

  it('loads the next page of a search that has cancelled a silent refresh', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9), next: 2 });
    loadSilently(() => list.refresh());
    list.search('李');
    calls[2].answer.next({ rows: rows('李', 9), next: 2 });
    // The cancelled refresh was never answered. Nothing it left behind may hold up this request.
    list.loadMore();
    expect(calls[3]).toMatchObject({ keyword: '李', after: 2 });
  });

  it('a silent refresh that replaces a request of the user shows its failure, too', () => {
    const { list, calls } = setUp();
    list.search();
    calls[0].answer.next({ rows: rows('a', 9) });
    list.refresh();
    loadSilently(() => list.refresh());
    calls[2].answer.error(new Error('expired'));
    expect(list.error()).toEqual(new Error('expired'));
    loadSilently(() => list.refresh());
    // The third request counts as the user's, because it replaced one that the user was waiting
    // for. The last one replaced none, so it is silent.
    expect(calls.map(({ isSilent }) => isSilent)).toEqual([false, false, false, true]);
  });
});

it('requests further pages until the rows fill the screen, but none after a failed request', async () => {
  let isEndVisible = true;
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(private readonly report: (entries: { isIntersecting: boolean }[]) => void) {}
      observe(): void {
        // Reports once for each `observe`, and only after the call has returned, as a browser
        // does. The flag is read at that later moment.
        queueMicrotask(() => this.report([{ isIntersecting: isEndVisible }]));
      }
      disconnect(): void {}
    },
  );
  const { list, calls } = setUp();
  const fixture = TestBed.createComponent(PagedListComponent);
  fixture.componentRef.setInput('list', list);
  // Answers a request, waits until the component has settled, and returns the number of all
  // requests so far, including those the component caused.
  const requestsAfter = async (answer: () => void): Promise<number> => {
    answer();
    await fixture.whenStable();
    return calls.length;
  };
  list.search();
  expect(await requestsAfter(() => calls[0].answer.next({ rows: rows('a', 1), next: 2 }))).toBe(2);
  expect(await requestsAfter(() => calls[1].answer.error(new Error('offline')))).toBe(2);
  list.refresh();
  expect(await requestsAfter(() => calls[2].answer.error(new Error('offline')))).toBe(3);
  list.refresh();
  // The refresh is the fourth request. It brings one row, the end of the list is still visible,
  // and so a fifth request follows.
  expect(await requestsAfter(() => calls[3].answer.next({ rows: rows('b', 1), next: 2 }))).toBe(5);
  isEndVisible = false;
  expect(await requestsAfter(() => calls[4].answer.next({ rows: rows('c', 9), next: 3 }))).toBe(5);
});

it('announces the number of results of a search that keeps the old rows while it loads', () => {
  vi.useFakeTimers();
  const { list, calls } = setUp();
  const fixture = TestBed.createComponent(PagedListComponent);
  fixture.componentRef.setInput('list', list);
  // The first `detectChanges` passes the count on, the 500 ms let the delayed text become due, and
  // the second one renders it.
  const announced = () => {
    fixture.detectChanges();
    vi.advanceTimersByTime(500);
    fixture.detectChanges();
    return fixture.nativeElement.querySelector('app-found-count').textContent;
  };
  list.refresh();
  calls[0].answer.next({ rows: rows('a', 9), next: 2 });
  expect(announced()).toBe('已显示前9条结果');
  list.refresh('b');
  expect(announced()).toBe('已显示前9条结果');
  // `found` reads the rows untracked, so new rows alone wouldn't change the text while the status
  // stays 'rows'. The new `shownKeyword` does.
  calls[1].answer.next({ rows: rows('b', 2) });
  expect(announced()).toBe('共2条结果');
  vi.useRealTimers();
});

it('a response without the number of pages has no next page', () => {
  // Page 1 of 2 leads to 2, and page 2 of 2 is the last. An empty object or null ends the list,
  // too, rather than asking for a page that may not exist.
  expect([{ page: 1, totalPage: 2 }, { page: 2, totalPage: 2 }, {}, null].map(nextPageNumber)).toEqual([
    2,
    undefined,
    undefined,
    undefined,
  ]);
});
