import { inject } from '@angular/core';
import { map } from 'rxjs';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { EmployeeManageHttpService } from './employee-manage-http.service';
import type { EmployeeSimpleInfo } from '../records';

const pageSize = 20;

/**
 * Lists the colleagues for whom the user may book, except those that `isHidden` excludes. Must be called in
 * an injection context.
 */
export function injectColleagueList(
  isHidden: (employeeId: string) => boolean,
): PagedList<EmployeeSimpleInfo> {
  const http = inject(EmployeeManageHttpService);
  const list: PagedList<EmployeeSimpleInfo> = new PagedList(({ keyword, after: pageNumber = 1 }) =>
    http
      .getEmployeeSimpleInfoPageWithBookingPermission({
        pageNumber,
        pageSize,
        ...(keyword && { name: keyword }),
      })
      .pipe(
        map(answer => {
          const received = answer?.content ?? [];
          const hasMore = received.length > 0 && pageNumber * pageSize < (answer.totalElements ?? 0);
          // Leaves out colleagues whom the list already shows. If a colleague is created while the user
          // scrolls, the gateway repeats the end of the previous page at the start of this page.
          const shown = pageNumber > 1 ? list.rows().map(({ employeeId }) => employeeId) : [];
          return {
            rows: received.filter(({ employeeId }) => !isHidden(employeeId) && !shown.includes(employeeId)),
            next: hasMore ? pageNumber + 1 : undefined,
          };
        }),
      ),
  );
  return list;
}
