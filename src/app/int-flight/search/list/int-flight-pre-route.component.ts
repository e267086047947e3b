/*
 * Sums up the chosen outbound flight in one line and opens its details on a tap. The line derives
 * from the `flight` input, while the current day depends on the search held by
 * `IntFlightListService`. If the user asks for another flight in the details window, the request
 * travels through a subject to that service, which navigates back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { Subject } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { OutboundLineComponent } from '@app/flight/shared/flight-view/outbound-line.component';
import { checkRouteInfo } from '@app/flight/shared/int-route-info';
import { todayAt } from '@app/shared/format/dates/day-at-place';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import { IntFlightRouteDetailPreviewComponent } from '../../shared/previews/int-flight-route-detail-preview.component';
import type { IntFlightOffer } from '../../search-records';
import { IntFlightListService } from './int-flight-list.service';

/**
 * Shows the chosen outbound flight above the list of return flights. A tap opens its details, with a button
 * to choose another flight.
 */
@Component({
  selector: 'app-int-flight-pre-route',
  imports: [AsyncPipe, FormatDayPipe, OutboundLineComponent, PlaneTypePipe],
  template: `
    @let plane = info().planeType ?? '' | planeType | async;
    <app-outbound-line [airline]="info().airlineCode" (preview)="showDetail()">
      {{ info().airlineName }} {{ info().flightNo }}{{ plane ? ' | ' + plane : '' }}
      {{ flight().route.segments[0].departure.date }}
      {{ flight().route.segments[0].departure.date | formatDay: today() }}
    </app-outbound-line>
  `,
})
export class IntFlightPreRouteComponent {
  readonly flight = input.required<IntFlightOffer>();
  protected readonly info = computed(() => checkRouteInfo(this.flight().route));
  private readonly list = inject(IntFlightListService);
  private readonly windows = inject(PopWindowService);
  /**
   * Uses the day at the place where the whole search departs, which is where the outbound flight
   * leaves. `pageData` may still be undefined here.
   */
  protected readonly today = injectToday(() => todayAt(this.list.pageData()?.params.departure));

  protected async showDetail(): Promise<void> {
    // Each opening gets its own subject, so a request from an earlier window can't reach this one.
    const change = new Subject<void>();
    // Subscribed before the window opens, because a `Subject` doesn't replay what was emitted
    // earlier.
    change.subscribe(() => void this.list.changeOutbound());
    await this.windows.show(
      {
        component: IntFlightRouteDetailPreviewComponent,
        componentProps: { flight: this.flight(), today: this.today(), change },
        htmlAttributes: { 'aria-label': '去程航班详情' },
      },
      false,
    );
    // Must stay after the `await`: once completed, the subject ignores further emissions, and the
    // button would do nothing. Completing it also releases the subscription above.
    change.complete();
  }
}
