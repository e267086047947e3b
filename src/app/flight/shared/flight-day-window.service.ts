import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { type DateValue, dayjs } from '@app/shared/format/dates/dayjs';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';

/** Lets the user pick the days of flights, up to a year ahead. */
@Injectable({ providedIn: 'root' })
export class FlightDayWindowService {
  private readonly windows = inject(PopWindowService);

  /** Nothing when the calendar is closed without a choice. */
  async pick(selected?: string, from?: DateValue): Promise<string | undefined> {
    return (await this.pickTrip(selected ? [selected] : [], false, from))[0];
  }

  /** One day, or two for a round trip; none when the calendar is closed without a choice. */
  async pickTrip(
    selected: readonly string[],
    isRoundTrip: boolean,
    from: DateValue = dayjs(),
  ): Promise<string[]> {
    const range = { from, to: dayjs().add(1, 'year') };
    const options = {
      ...FlightCalendarOptionsUtils.prepareCalendarOptions(selected, isRoundTrip, range),
      isModal: true,
    };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    return data?.days ?? [];
  }
}
