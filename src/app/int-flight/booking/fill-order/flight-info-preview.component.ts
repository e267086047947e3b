/*
 * Draws one row for each chosen trip and opens two windows on top of the page: one with the
 * flights, and one with the fare rules. All data comes in through inputs, and the component
 * changes none of it. The trips, their places and the entries of `today` belong together by index,
 * 0 for the outbound trip and 1 for the return.
 */
import { Component, inject, input } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { FlightPlace } from '@app/flight/shared/places';
import { TripTagComponent } from '@app/flight/shared/flight-view/trip-tag.component';
import { PenaltyDetailComponent } from '@app/flight/shared/penalty-detail/penalty-detail.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { todayAt } from '@app/shared/format/dates/day-at-place';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { IntFlightPreviewListComponent } from '../../shared/previews/int-flight-preview-list.component';
import type { ChosenOffer } from './fill-order-rules';

/**
 * Shows the chosen flights and their fare for one adult. A tap opens the flight details or the fare rules.
 */
@Component({
  selector: 'app-flight-info-preview',
  imports: [FormatDatePipe, FormatDayPipe, ThrottleClickDirective, TripTagComponent, YuanPipe],
  template: `
    <button type="button" class="mvr-plain-button trips" (throttleClick)="showFlights()">
      @for (flight of selectedFlights(); track $index) {
        @let start = flight.route.segments[0].departure;
        <span class="trip">
          <app-trip-tag [index]="$index" [isRoundTrip]="isRoundTrip()" />
          <span class="mvr-grow">
            <b
              >{{ start.date | formatDate: 'MM-DD' }} {{ start.date | formatDay: today[$index]() }}
              {{ start.time }}</b
            >
            @if (flight.price; as price) {
              <small>
                成人票 {{ price.adultPrice.ticketFee | yuan }} 税费 {{ price.adultPrice.taxFee || 0 | yuan }}
              </small>
            }
          </span>
          <img src="assets/icon/common/right-arrow.png" alt="" />
        </span>
      }
    </button>
    <button type="button" class="mvr-plain-button rules" (throttleClick)="showRules(0)">退改签规则</button>
    <button type="button" class="mvr-plain-button rules" (throttleClick)="showRules(1)">行李额</button>
  `,
  styles: `
    :host {
      display: block;
      padding-bottom: 0;
    }
    .trips {
      display: block;
      width: 100%;
      padding: 0;
    }
    .trip {
      display: flex;
      align-items: center;
      gap: 10px;
      min-height: 48px;
    }
    b {
      display: block;
      font-weight: 600;
    }
    small {
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    img {
      width: 16px;
      height: 16px;
    }
    .rules {
      margin-inline-end: 16px;
      padding: 0;
      color: var(--mvr-primary-text);
      font-size: 13px;
    }
  `,
  host: { class: 'mvr-card' },
})
export class FlightInfoPreviewComponent {
  readonly isRoundTrip = input(false);
  /**
   * Each flight needs at least one segment, because the template reads the departure of the first.
   * A flight without a price, such as the return trip after a new price for both, gets no fare
   * line. More than two flights would fail, since `today` has only two entries.
   */
  readonly selectedFlights = input<readonly ChosenOffer[]>([]);
  /**
   * The departure places of the outbound and the return trip. Their time zones decide which day is "today".
   */
  readonly places = input<readonly FlightPlace[]>([]);
  /**
   * Built in a field initialiser because `injectToday` needs an injection context. Both entries
   * are created even for a one-way trip, as the number of flights isn't known yet at construction.
   * The callback reads `places` when it runs, so it can follow an input that is set later.
   */
  protected readonly today = [0, 1].map(trip => injectToday(() => todayAt(this.places()[trip])));
  private readonly windows = inject(PopWindowService);

  /**
   * Passes the current array rather than the signal, so a window that is already open gets no
   * later change of the input.
   */
  protected showFlights(): void {
    const componentProps = { flights: this.selectedFlights() };
    void this.windows.show({ component: IntFlightPreviewListComponent, componentProps }, false);
  }

  /**
   * Opens the fare rules. `selectIndex` is the tab that opens first: 0 for refunds and changes, 1 for
   * baggage.
   */
  protected showRules(selectIndex: number): void {
    // Both rule buttons share this window and differ only in the index. It receives all trips, and
    // after `withPrice` the second has an undefined `price`, so the window must cope with an offer
    // that has none.
    const componentProps = { flights: this.selectedFlights(), selectIndex };
    void this.windows.show({ component: PenaltyDetailComponent, componentProps }, false);
  }
}
