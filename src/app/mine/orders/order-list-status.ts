import { type Signal, computed } from '@angular/core';
import { AppError, ErrorCode } from '@app/core/http/app-error';
import type { PagedList } from '@app/shared/ui/paged-list/paged-list';

/** What stands in place of a list of orders; empty while there are rows. */
export const orderListStatus = (
  list: Pick<PagedList<unknown, unknown>, 'status' | 'error'>,
): Signal<string> =>
  computed(() => {
    const status = list.status();
    if (status === 'failed') return failureStatus(list.error());
    return { rows: '', loading: 'loading', empty: 'list_empty' }[status];
  });

function failureStatus(error: unknown): string {
  if (!(error instanceof AppError)) return 'system_error';
  return error.code === ErrorCode.empty ? 'list_empty' : error.errorStatus;
}
