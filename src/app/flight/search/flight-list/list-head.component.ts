/*
 * Shows what stands above the flights and turns a picked day into a new search. The page passes
 * its data as an input, while dates, notice trips and search state come from the injected
 * FlightListService, so the head and its page must share one instance. A day from the bar or from
 * the calendar takes the same path through dateChange.
 */
import { Component, inject, input } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { OrvoDatePickBarComponent } from '@app/shared/ui/orvo-app-date-pick-bar/orvo-date-pick-bar.component';
import { FlightDatePickerService } from '../../shared/flight-date-picker.service';
import type { FlightInfo, FlightListPageData } from '../../shared/flight-records';
import { FlightPreviewComponent } from '../../shared/flight-view/flight-preview.component';
import { FlightAttentionComponent } from '../../shared/flight-attention/flight-attention.component';
import { FlightListService } from './flight-list.service';
import { OutboundFlightComponent } from './outbound-flight.component';
import { PriceAlertService } from './price-alert.service';

/** The date bar and the travel notices. Above a list of return flights, also the chosen outbound flight. */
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
    <app-flight-attention
      [params]="list.noticeTrips()"
      [canPopUp]="isInView() && list.hasAnswer()"
      [areResultsShown]="list.hasAnswer()"
      [skipsRead]="data().tripIndex > 0"
    />
  `,
})
export class ListHeadComponent {
  /**
   * A tripIndex of 0 hides the outbound flight. With 1, it shows the first entry of
   * flightRoutesInfo, if there is one.
   */
  readonly data = input.required<FlightListPageData>();
  protected readonly list = inject(FlightListService);
  /**
   * Notices may pop up only if the page is in view and the search has returned.
   */
  protected readonly isInView = inject(PriceAlertService).isInView;
  private readonly windows = inject(PopWindowService);
  private readonly datePicker = inject(FlightDatePickerService);

  /** Shows the outbound flight. The empty record stands for the return flight, which isn't chosen yet. */
  protected priviewFlight(flight: FlightInfo): void {
    void this.windows.show({ component: FlightPreviewComponent, componentProps: { flights: [flight, {}] } });
  }

  /**
   * The calendar gets the same first day as the bar. If it returns no day, the list keeps its date
   * and doesn't search.
   */
  protected async openCalendar(): Promise<void> {
    const day = await this.datePicker.pick(this.list.selectedDate(), { from: this.list.startDate() });
    if (day) this.list.dateChange(day);
  }
}
