import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { CalendarOptions } from '@app/shared/format/dates/calendar-options';
import { OrvoCalendarComponent } from './orvo-calendar.component';

/** Opens the calendar as a modal. */
@Injectable({ providedIn: 'root' })
export class DatePickerService {
  private readonly windows = inject(PopWindowService);

  /** Returns the selected days. Empty if the user closes the calendar without selecting any. */
  async pick(calendar: CalendarOptions): Promise<string[]> {
    const options = { ...calendar, isModal: true };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    return data?.days ?? [];
  }
}
