import { inject } from '@angular/core';
import { map } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import type { Logger } from '@app/core/logging/logger';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';
import { PagedList, nextPageNumber } from '@app/shared/ui/paged-list/paged-list';
import type { FrequentTraveller } from '../records';
import { TravellerService } from './traveller.service';

const pageSize = 15;

/**
 * Lists the user's frequent travellers, except those that `isHidden` excludes. Must be called in an injection
 * context.
 */
export function injectTravellerList(
  logger: Logger,
  isHidden: (id?: string) => boolean = () => false,
): PagedList<FrequentTraveller> {
  const travellers = inject(TravellerService);
  const list: PagedList<FrequentTraveller> = new PagedList(
    ({ keyword, after }) =>
      travellers.search({ pageNumber: after ?? 1, pageSize, ...(keyword && { nameLike: keyword }) }).pipe(
        map(answer => {
          // Leaves out travellers whom the list already shows. If a traveller is created while the user
          // scrolls, the gateway repeats the end of the previous page at the start of this page.
          const shown = after ? list.rows().map(({ id }) => id) : [];
          return {
            rows: (answer?.content ?? []).filter(({ id }) => !isHidden(id) && !shown.includes(id)),
            next: nextPageNumber(answer),
          };
        }),
      ),
    { onError: error => BusinessErrorHandler.handleError(error, 'search', logger) },
  );
  return list;
}

/**
 * Returns a function that deletes a traveller after the user has confirmed, and then removes the row from
 * `lists`. Meanwhile, the traveller is in `deletions`. Must be called in an injection context.
 */
export function injectDeleteTraveller(
  lists: readonly PagedList<FrequentTraveller>[],
  deletions: RowDeletions,
  logger: Logger,
): (traveller: FrequentTraveller) => void {
  const travellers = inject(TravellerService);
  const alert = inject(AlertService);
  const toast = inject(ToastService);

  const remove = (id: string) =>
    deletions.run(id, travellers.deleteFrequentTraveller(id)).subscribe({
      next: answer => {
        if (answer === false) {
          void toast.showToast('删除失败!');
          return;
        }
        void toast.showToast('删除常用旅客成功');
        for (const list of lists) {
          list.update(rows => rows.filter(row => row.id !== id));
          // Loads the list again. The deletion has moved all later travellers up by one, so the next page
          // would leave one out.
          if (list.rows().length && list.hasMore()) list.refresh();
        }
      },
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, 'handleDelete', logger);
        // The gateway may have deleted the traveller although its response was lost.
        for (const list of lists) if (list.rows().length) list.refresh();
      },
    });

  return traveller =>
    void alert.showCustomMessageAlert({
      title: `确定删除${NameUtils.getName(traveller)}？`,
      okCallback: () => void (traveller.id && remove(traveller.id)),
    });
}
