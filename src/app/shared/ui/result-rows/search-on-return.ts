import { inject } from '@angular/core';
import { ToastService } from '@app/core/feedback/toast.service';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { dateText } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';

interface ResultList {
  /** Searches again. If the chosen day has passed, it must search for today. */
  readonly search: () => void;
  /** The day of departure that the list shows, "YYYY-MM-DD". */
  readonly day: () => string;
  /** The current day at the place of departure. By default, the day in China. */
  readonly today?: () => string;
}

/**
 * Searches for today when the user returns to the list and its day has passed. Otherwise, search results stay as
 * they are. Must be called in the constructor of the page.
 */
export function searchOnReturn({ search, day, today = chineseToday }: ResultList): void {
  const toast = inject(ToastService);
  const isDayOver = () => !!day() && day() < today();
  reloadOnReturn({
    loadedAt: () => (isDayOver() ? 0 : Date.now()),
    reload: () => {
      search();
      // The list of flights searches later if another page still covers it.
      if (isDayOver()) return;
      const message = `原出发日期已过，已改为${dateText(day(), 'M月D日')}`;
      void toast.show({ message, duration: 4000, showCancelButton: true });
    },
  });
}
