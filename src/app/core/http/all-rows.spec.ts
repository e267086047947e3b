/*
 * Checks when `allRows` stops asking for pages, and that it emits the whole list once.
 */
import { of } from 'rxjs';
import { allRows } from './all-rows';

// A page holds 20 rows here. 45 rows come as 20, 20 and 5; 40 rows need a third, empty page,
// because a full page never proves that the list has ended.
it.each([
  ['an empty list', 0, 1],
  ['a list that fits on one page', 7, 1],
  ['a list of several pages', 45, 3],
  ['a list whose last page is full', 40, 3],
])('loads all rows of %s', (_name, length, requestCount) => {
  const list = Array.from({ length }, (_, index) => index);
  const loadPage = vi.fn(({ pageNumber, pageSize }: { pageNumber: number; pageSize: number }) =>
    of({ content: list.slice((pageNumber - 1) * pageSize, pageNumber * pageSize) }),
  );
  const read = vi.fn();
  allRows(loadPage).subscribe(read);
  expect(read).toHaveBeenCalledExactlyOnceWith(list);
  expect(loadPage).toHaveBeenCalledTimes(requestCount);
});

// 45 rows differ from the 20 requested, so no second page follows.
it('a page with more rows than requested is the whole list', () => {
  const loadPage = vi.fn(() => of({ content: Array.from({ length: 45 }, (_, index) => index) }));
  const read = vi.fn();
  allRows(loadPage).subscribe(read);
  expect(read.mock.calls[0][0]).toHaveLength(45);
  expect(loadPage).toHaveBeenCalledOnce();
});
