import { Observable, map } from 'rxjs';
import { DefaultPagination } from '@app/core/constants';
import type { LoadedPage, PageRequest } from '@app/shared/ui/paged-list/paged-list';
import type { PageReply, PagingRecord } from './paging-records';

/**
 * Returns the function with which a `PagedList` loads its pages. `loadPage` sends the request, which names
 * the wanted page in a `PagingRecord`.
 */
export const pagedQuery =
  <Row>(loadPage: (paging: PagingRecord) => Observable<PageReply<Row> | null>) =>
  ({
    after = { ...DefaultPagination },
  }: PageRequest<PagingRecord>): Observable<LoadedPage<Row, PagingRecord>> =>
    loadPage(after).pipe(
      map(reply => {
        const { page = after.pageNumber, totalElements = 0, totalPage = 0, content } = reply ?? {};
        const next = { ...after, pageNumber: page + 1, totalElements, totalPage };
        return { rows: content ?? [], next: page < totalPage ? next : undefined };
      }),
    );
