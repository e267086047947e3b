import { inject } from '@angular/core';
import { map } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import type { Logger } from '@app/core/logging/logger';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { PagedList, nextPageNumber } from '@app/shared/ui/paged-list/paged-list';
import type { FrequentTraveller } from '../records';
import { TravellerService } from './traveller.service';

const pageSize = 15;

/** The frequent travellers of the user, without those that the page hides. Needs `inject`. */
export function injectTravellerList(
  logger: Logger,
  isHidden: (id?: string) => boolean = () => false,
): PagedList<FrequentTraveller> {
  const travellers = inject(TravellerService);
  const list: PagedList<FrequentTraveller> = new PagedList(
    ({ keyword, after }) =>
      travellers.search({ pageNumber: after ?? 1, pageSize, ...(keyword && { nameLike: keyword }) }).pipe(
        map(answer => {
          // A traveller added meanwhile moves others to the next page, which must not show them twice.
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

/** Asks for confirmation, deletes the traveller and removes the row from the page's lists. Needs `inject`. */
export function injectDeleteTraveller(
  lists: readonly PagedList<FrequentTraveller>[],
  logger: Logger,
): (traveller: FrequentTraveller) => void {
  const travellers = inject(TravellerService);
  const alert = inject(AlertService);
  const toast = inject(ToastService);

  const remove = (id: string) =>
    travellers.deleteFrequentTraveller(id).subscribe({
      next: answer => {
        if (answer === false) {
          void toast.showToast('删除失败!');
          return;
        }
        void toast.showToast('删除常用旅客成功');
        for (const list of lists) {
          list.update(rows => rows.filter(row => row.id !== id));
          // The first row of the next page has moved up into the pages that are loaded already.
          if (list.rows().length && list.hasMore()) list.refresh();
        }
      },
      error: (error: unknown) => {
        BusinessErrorHandler.handleError(error, 'handleDelete', logger);
        // The traveller may be deleted although the response was lost.
        for (const list of lists) if (list.rows().length) list.refresh();
      },
    });

  return traveller =>
    void alert.showCustomMessageAlert({
      title: `确定删除${NameUtils.getName(traveller)}？`,
      okCallback: () => void (traveller.id && remove(traveller.id)),
    });
}
