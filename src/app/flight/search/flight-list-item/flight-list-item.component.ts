/*
 * Derives what a flight row shows from its input and explains the near-departure tag in a dialog.
 * The derived values are computed signals, so they follow by themselves when the row is given
 * another flight. The row changes no flight.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonUtils } from '@app/shared/format/common-utils';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { DiscountPipe } from '@app/shared/format/pipes/discount.pipe';
import { DurationPipe } from '@app/shared/format/pipes/duration.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import type { FlightInfo } from '../../shared/flight-records';
import { nearDepartureText } from '../near-departure';

/**
 * A row of a flight list. While the user scrolls, the row is filled with other flights. Tags that a flight
 * doesn't have are only hidden, since adding and removing elements would slow down the scrolling.
 */
@Component({
  selector: 'app-flight-list-item',
  imports: [
    AirlineImgPipe,
    AsyncPipe,
    DiscountPipe,
    DurationPipe,
    FormatDatePipe,
    PlainYuanPipe,
    PlaneTypePipe,
    ThrottleClickDirective,
  ],
  templateUrl: './flight-list-item.component.html',
  styleUrl: './flight-list-item.component.scss',
})
export class FlightListItemComponent {
  private readonly windows = inject(AlertWindowService);

  /**
   * Can be undefined, so whatever is derived from it needs a result for a missing flight.
   */
  readonly item = input<FlightInfo>();
  readonly click = output<FlightInfo>();

  /**
   * The cabin chosen as the cheapest comes first; without one, the row falls back to the first
   * cabin in the list, and without cabins to undefined.
   */
  protected readonly bunk = computed(() => this.item()?.minPriceBunk ?? this.item()?.bunks?.[0]);
  /**
   * Counts from the departure to the arrival time; a row without a flight gets 0.
   */
  protected readonly days = computed(() => {
    const flight = this.item();
    return flight ? CommonUtils.countCrossDays(flight.departure.dateTime, flight.arrival.dateTime) : 0;
  });

  /**
   * The dialog only informs: it has a single button, and its result is ignored.
   */
  protected explainNearDeparture(): void {
    this.windows
      .alert({
        title: '临近起飞',
        iconPath: 'assets/icon/flight/time-close.svg',
        message: nearDepartureText,
        buttons: [{ title: '知道了' }],
      })
      .subscribe();
  }
}
