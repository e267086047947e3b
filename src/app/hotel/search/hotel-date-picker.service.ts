import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import { HotelDisplayHelper } from './hotel-display-helper';

/** Opens the calendar for the dates of a stay. */
@Injectable({ providedIn: 'root' })
export class HotelDatePickerService {
  private readonly windows = inject(PopWindowService);

  /** Returns check-in and check-out; undefined if the user closes the calendar without a choice. */
  async pick(selected: readonly string[], daysAhead = 30): Promise<[string, string] | undefined> {
    const options = { ...HotelDisplayHelper.createCalendarOptions(selected, daysAhead), isModal: true };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    return data?.days.length === 2 ? [data.days[0], data.days[1]] : undefined;
  }
}
