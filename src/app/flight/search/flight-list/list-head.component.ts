import { Component, inject, input } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { FlightCalendarOptionsUtils } from '@app/shared/format/dates/calendar-options-utils';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { OrvoDatePickBarComponent } from '@app/shared/ui/orvo-app-date-pick-bar/orvo-date-pick-bar.component';
import { OrvoCalendarComponent } from '@app/shared/ui/orvo-calendar/orvo-calendar.component';
import type { FlightInfo, FlightListPageData } from '../../shared/flight-records';
import { FlightPreviewComponent } from '../../shared/flight-view/flight-preview.component';
import { FlightAttentionComponent } from '../flight-attention/flight-attention.component';
import { FlightListService } from './flight-list.service';
import { OutboundFlightComponent } from './outbound-flight.component';
import { PriceAlertService } from './price-alert.service';

/** The days around the searched one, the outbound flight of a return list, and the travel notices. */
@Component({
  selector: 'app-list-head',
  imports: [FlightAttentionComponent, OrvoDatePickBarComponent, OutboundFlightComponent],
  template: `
    <orvo-app-date-pick-bar
      [startDate]="list.startDate()"
      [selectedDate]="list.selectedDate()"
      (dateChange)="list.dateChange($event)"
      (showCalendar)="openCalendar()"
    />
    @if (data().tripIndex && data().flightRoutesInfo[0]; as outbound) {
      <app-outbound-flight [flight]="outbound.flightInfo" (click)="priviewFlight(outbound.flightInfo)" />
    }
    <app-flight-attention [params]="data().flightSearchParams" [canPopUp]="isInView()" />
  `,
})
export class ListHeadComponent {
  readonly data = input.required<FlightListPageData>();
  protected readonly list = inject(FlightListService);
  protected readonly isInView = inject(PriceAlertService).isInView;
  private readonly windows = inject(PopWindowService);

  /** The empty record stands for the return, which is still being chosen. */
  protected priviewFlight(flight: FlightInfo): void {
    void this.windows.show({ component: FlightPreviewComponent, componentProps: { flights: [flight, {}] } });
  }

  protected async openCalendar(): Promise<void> {
    const range = { from: this.list.startDate() ?? dayjs(), to: dayjs().add(1, 'year') };
    const options = {
      ...FlightCalendarOptionsUtils.prepareCalendarOptions([this.list.selectedDate()], false, range),
      isModal: true,
    };
    const { data } = await this.windows.show<{ days: string[] }>(
      { component: OrvoCalendarComponent, componentProps: { options }, cssClass: '' },
      false,
    );
    if (data?.days.length) this.list.dateChange(data.days[0]);
  }
}
