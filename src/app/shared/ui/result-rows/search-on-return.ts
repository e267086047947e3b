import { inject } from '@angular/core';
import { ToastService } from '@app/core/feedback/toast.service';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { dateText } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';

interface ResultList {
  /** Searches again. If the chosen day has passed, it must search for a later one. */
  readonly search: () => void;
  /** When the list has last searched, in milliseconds since 1970. 0 if that failed. */
  readonly loadedAt: () => number;
  /** The day of departure that the list shows, "YYYY-MM-DD". */
  readonly day: () => string;
  /** The current day at the place of departure. By default, the day in China. */
  readonly today?: () => string;
  /** Only in a list of return flights: goes back to the list of outbound flights. */
  readonly openOutboundList?: () => Promise<unknown>;
}

/** After this time, the prices and seats of a search result may no longer be right. */
const minutes = 10;
export const isResultOld = (searchedAt: number): boolean => Date.now() - searchedAt > minutes * 60_000;

/**
 * Searches again when the user returns to the list, if its result is old, or if its day has passed. A list of
 * return flights then goes back to the list of outbound flights, which searches: the price of the chosen outbound
 * flight is even older. Must be called in the constructor of the page.
 */
export function searchOnReturn(list: ResultList): void {
  const { search, loadedAt, day, today = chineseToday, openOutboundList } = list;
  const toast = inject(ToastService);
  const openedAt = Date.now();
  const isDayOver = () => !!day() && day() < today();
  reloadOnReturn({
    minutes,
    loadedAt: () => (isDayOver() ? 0 : loadedAt()),
    reload: () => {
      const wasOver = isDayOver();
      // If the search for return flights has just failed, the outbound flight is still valid.
      if (openOutboundList && (wasOver || isResultOld(openedAt))) {
        void openOutboundList().then(() => toast.showToast('去程报价已过期，请重新选择'));
        return;
      }
      search();
      if (!wasOver || isDayOver()) return;
      const message = `原出发日期已过，已改为${dateText(day(), 'M月D日')}`;
      void toast.show({ message, duration: 4000, showCancelButton: true });
    },
  });
}
