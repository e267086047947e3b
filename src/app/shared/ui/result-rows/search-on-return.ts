import { inject } from '@angular/core';
import { ToastService } from '@app/core/feedback/toast.service';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { dateText } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';

/** After this time, the prices and seats of a search result may no longer be right, in milliseconds. */
const resultLifetime = 600_000;

interface ResultList {
  /** Searches again. If the chosen day has passed, it must search for a later one. */
  readonly search: () => void;
  /** When the list has last searched, in milliseconds since 1970. */
  readonly searchedAt: () => number;
  /** The day of departure that the list shows, "YYYY-MM-DD". */
  readonly day: () => string;
  /** The current day at the place of departure. By default, the day in China. */
  readonly today?: () => string;
}

/**
 * Searches again when the user returns to the app, if the result is old or its day has passed. Must be called
 * in the constructor of the page.
 */
export function searchOnReturn({ search, searchedAt, day, today = chineseToday }: ResultList): void {
  const toast = inject(ToastService);
  const isDayOver = () => !!day() && day() < today();
  reloadOnReturn({
    minutes: 0,
    requestedAt: searchedAt,
    isOutdated: () => isDayOver() || Date.now() - searchedAt() > resultLifetime,
    reload: () => {
      const wasOver = isDayOver();
      search();
      if (!wasOver || isDayOver()) return;
      const message = `原出发日期已过，已改为${dateText(day(), 'M月D日')}`;
      void toast.show({ message, duration: 4000, showCancelButton: true });
    },
  });
}
