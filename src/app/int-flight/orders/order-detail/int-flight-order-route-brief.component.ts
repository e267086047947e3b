/*
 * Shows where and when each route of an order starts and ends, and on request the flights in
 * between. The routes are turned into `trips`, whose ends are taken from the first and last
 * flight, and the template reads only these. Times are split into text parts and not parsed as
 * dates, so they stay the local times of the airports whatever the device's time zone.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { TripTagComponent } from '@app/flight/shared/flight-view/trip-tag.component';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { DurationShortPipe } from '@app/shared/format/pipes/duration-short.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import type { IntFlightOrderDetail, IntFlightOrderEnd } from '../../order-records';
import { IntFlightLegsComponent } from '../../shared/previews/int-flight-legs.component';

/**
 * Adds `date` and `time` to a departure or arrival, taken from its `dateTime` ("YYYY-MM-DD HH:mm"). They are
 * empty in orders without `dateTime`.
 */
const withClock = (end: IntFlightOrderEnd) => {
  // "2026-03-05 09:00:00" gives the date "2026-03-05" and the time "09:00", as the seconds are cut
  // off below. A text without a space gives a date and an empty time.
  const [date, time = ''] = (end.dateTime ?? '').split(' ');
  return { ...end, date, time: time.slice(0, 5) };
};

/** Shows the routes of an order, each in one line or with all its flights. */
@Component({
  selector: 'app-int-flight-order-route-brief',
  imports: [
    AirlineImgPipe,
    AsyncPipe,
    DurationShortPipe,
    FormatDatePipe,
    IntFlightLegsComponent,
    PlaneTypePipe,
    TripTagComponent,
  ],
  template: `
    @for (trip of trips(); track trip.index) {
      <section>
        <div class="trip">
          <app-trip-tag [index]="trip.index" [isRoundTrip]="isRoundTrip()" />
          <div class="mvr-grow">
            <b class="mvr-places">{{ trip.from.cityName }} - {{ trip.to.cityName }}</b>
            @if (trip.from.date) {
              <span class="when">
                {{ trip.from.date | formatDate: 'YYYY-MM-DD ddd' }} {{ trip.from.time }} 出发
              </span>
            }
          </div>
        </div>
        @if (showDetail()) {
          <app-int-flight-legs [segments]="trip.legs">
            <ng-template let-segment>
              <span>{{ segment.duration | durationShort }}</span>
              <span>{{ segment.bunkName }}({{ segment.bunkCode }})</span>
              <span>
                <img [src]="segment.airline | airlineImg" alt="" />
                {{ segment.airlineName }}{{ segment.flightNo }}
              </span>
              @if (segment.planeType ?? '' | planeType | async; as plane) {
                <span>{{ plane }}</span>
              }
            </ng-template>
          </app-int-flight-legs>
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    section + section {
      margin-top: 12px;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
    .trip {
      display: flex;
      align-items: flex-start;
      gap: 8px;
    }
    app-trip-tag {
      margin-top: 2px;
    }
    b {
      font-size: 16px;
      font-weight: 600;
    }
    .when {
      display: block;
      margin-top: 4px;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    app-int-flight-legs {
      margin-top: 12px;
    }
    img {
      width: 14px;
      height: 14px;
      vertical-align: -2px;
    }
  `,
})
export class IntFlightOrderRouteBriefComponent {
  /**
   * Asks only for the two fields it uses, so a caller needn't have a complete order. `routes` has
   * to be an array, while `baseInfo` may be missing; the trip then doesn't count as a round trip.
   */
  readonly order = input.required<Pick<IntFlightOrderDetail, 'baseInfo' | 'routes'>>();
  readonly showDetail = input(true);

  protected readonly isRoundTrip = computed(() => this.order().baseInfo?.routeType === 'RoundTrip');
  protected readonly trips = computed(() =>
    this.order().routes.flatMap(({ segments }, index) => {
      // Routes without flights are dropped, but the others keep their original index. If the first
      // of two routes is empty, the second still has index 1, so its tag doesn't change to that of
      // the first.
      if (!segments?.length) return [];
      // Builds new objects, because the order belongs to the caller and mustn't be changed here.
      const legs = segments.map(segment => ({
        ...segment,
        departure: withClock(segment.departure),
        arrival: withClock(segment.arrival),
      }));
      // With flights from Shanghai to Seoul and from Seoul to Los Angeles, the trip reads Shanghai
      // - Los Angeles. The check above guarantees at least one leg, so both ends exist.
      return { index, legs, from: legs[0].departure, to: legs.at(-1)!.arrival };
    }),
  );
}
