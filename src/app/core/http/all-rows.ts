import { EMPTY, type Observable, expand, map, reduce } from 'rxjs';
import { DefaultPagination } from '../constants/lists';

const { pageSize } = DefaultPagination;
/** Ends the list after 50 pages: a gateway that ignores the page number would send the first page forever. */
const mostPages = 50;

type Page<Row> = { content?: readonly Row[] | null } | null;

/** Loads all rows in pages of the usual size, because the gateway may cut or reject larger ones. */
export function allRows<Row>(
  loadPage: (page: { pageNumber: number; pageSize: number }) => Observable<Page<Row>>,
): Observable<Row[]> {
  const take = (pageNumber: number) =>
    loadPage({ pageNumber, pageSize }).pipe(map(page => ({ pageNumber, rows: page?.content ?? [] })));
  return take(1).pipe(
    expand(({ pageNumber, rows }) =>
      rows.length === pageSize && pageNumber < mostPages ? take(pageNumber + 1) : EMPTY,
    ),
    reduce<{ rows: readonly Row[] }, Row[]>((all, { rows }) => [...all, ...rows], []),
  );
}
