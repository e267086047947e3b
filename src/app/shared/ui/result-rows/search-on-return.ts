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
}

/**
 * Searches again when the user returns to the list, if its prices and seats may no longer be right, or if its day
 * has passed. Must be called in the constructor of the page.
 */
export function searchOnReturn({ search, loadedAt, day, today = chineseToday }: ResultList): void {
  const toast = inject(ToastService);
  const isDayOver = () => !!day() && day() < today();
  reloadOnReturn({
    minutes: 10,
    loadedAt: () => (isDayOver() ? 0 : loadedAt()),
    reload: () => {
      const wasOver = isDayOver();
      search();
      if (!wasOver || isDayOver()) return;
      const message = `原出发日期已过，已改为${dateText(day(), 'M月D日')}`;
      void toast.show({ message, duration: 4000, showCancelButton: true });
    },
  });
}
