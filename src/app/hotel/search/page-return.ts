import { effect, inject, untracked } from '@angular/core';
import { ToastService } from '@app/core/feedback/toast.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { currentStay, firstNight } from './search-params';

type Clock = Parameters<typeof firstNight>[0];

/** The returned function replaces dates that can no longer be booked, and informs the user. */
export function injectCurrentDays(timeOf?: Clock): (days: readonly string[]) => [string, string] {
  const toast = inject(ToastService);
  return days => {
    const current = currentStay(days, timeOf);
    if (days[0] < current[0]) {
      const [checkIn, checkOut] = current.map(day => dayjs(day).format('M月D日'));
      const message = `原入住日期已过，\n已改为${checkIn}入住、${checkOut}离店`;
      void toast.show({ message, duration: 4000, showCancelButton: true });
    }
    return current;
  };
}

/**
 * Calls `refresh` with the date of the first night that can still be booked: each time the page is shown, and
 * when this date changes because the page stays open overnight. Call it in an injection context.
 */
export function onPageReturn(refresh: (firstNight: string) => void, timeOf?: Clock): void {
  const [isPageActive, night] = [injectIsPageActive(), injectToday(() => firstNight(timeOf))];
  effect(() => {
    const first = night();
    if (isPageActive()) untracked(() => refresh(first));
  });
}
