import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import { HotelDisplayHelper } from './hotel-display-helper';

/** Lets the user pick the days of a stay. */
@Injectable({ providedIn: 'root' })
export class HotelDatePickerService {
  private readonly windows = inject(PopWindowService);

  /** Check-in and check-out; nothing when the calendar is closed without a choice. */
  async pick(selected: readonly string[], daysAhead = 30): Promise<[string, string] | undefined> {
    const options = { ...HotelDisplayHelper.createCalendarOptions(selected, daysAhead), isModal: true };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    return data?.days.length === 2 ? [data.days[0], data.days[1]] : undefined;
  }
}
