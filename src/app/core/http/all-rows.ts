import { EMPTY, type Observable, expand, map, reduce } from 'rxjs';
import { DefaultPagination } from '../constants/lists';

const { pageSize } = DefaultPagination;
/** Ends a list whose every page is full, as from a gateway that always sends the first one. */
const mostPages = 50;

type Page<Row> = { content?: readonly Row[] | null } | null;

/** Everything on a list, by pages as its screen asks for them: one of any size may come cut, or not at all. */
export function allRows<Row>(
  ask: (page: { pageNumber: number; pageSize: number }) => Observable<Page<Row>>,
): Observable<Row[]> {
  const take = (pageNumber: number) =>
    ask({ pageNumber, pageSize }).pipe(map(page => ({ pageNumber, rows: page?.content ?? [] })));
  return take(1).pipe(
    expand(({ pageNumber, rows }) =>
      rows.length === pageSize && pageNumber < mostPages ? take(pageNumber + 1) : EMPTY,
    ),
    reduce<{ rows: readonly Row[] }, Row[]>((all, { rows }) => [...all, ...rows], []),
  );
}
