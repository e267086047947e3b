/*
 * Shows one flight offer as a brief line with date, places and total time, followed by its
 * flights. The brief line takes its start from the first segment and its end from the last one, so
 * places where the traveller changes planes appear only further down. The flights are drawn by
 * app-int-flight-legs, which receives the segments and a template for the facts of each one. That
 * template adds the flying time only if the offer has several segments, and names the operating
 * airline only for code-share flights.
 */
import { Component, computed, input } from '@angular/core';
import { TripTagComponent } from '@app/flight/shared/flight-view/trip-tag.component';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { BunkNamePipe } from '@app/shared/format/pipes/bunk-name.pipe';
import { DurationFormatPipe } from '@app/shared/format/pipes/duration-format.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TotalDurationPipe } from '@app/shared/format/pipes/total-duration.pipe';
import type { IntFlightOffer } from '../../search-records';
import { IntFlightLegsComponent } from './int-flight-legs.component';

/** Shows all details of a flight offer, flight by flight. */
@Component({
  selector: 'app-int-flight-detail-preview',
  imports: [
    AirlineImgPipe,
    BunkNamePipe,
    DurationFormatPipe,
    FormatDatePipe,
    IntFlightLegsComponent,
    TotalDurationPipe,
    TripTagComponent,
  ],
  template: `
    @if (flight(); as offer) {
      <div class="brief">
        <app-trip-tag [index]="tripIndex()" [isRoundTrip]="isRoundTrip()" />
        <span>{{ departure()?.date | formatDate: 'MM-DD ddd' }}</span>
        <b class="mvr-places">{{ departure()?.cityName }} → {{ arrival()?.cityName }}</b>
        <span>总时长{{ offer | totalDuration }}</span>
      </div>
      <app-int-flight-legs [segments]="offer.route.segments">
        <ng-template let-segment>
          <span>
            <img [src]="segment.marketingAirlineCode | airlineImg" alt="" />
            {{ segment.marketingAirlineName }} {{ segment.flightNo }}
          </span>
          @if (segment.aircraftType?.aircraftTypeName || segment.aircraftType?.planeType) {
            <span>
              {{ segment.aircraftType.aircraftTypeName }}
              @if (segment.aircraftType.planeType; as size) {
                ({{ size[0] }})
              }
            </span>
          }
          @if (segment.bunkType) {
            <span>{{ segment.bunkType | bunkName }}</span>
          }
          @if (offer.route.segments.length > 1) {
            <span>飞 {{ segment.duration | durationFormat }}</span>
          }
          @if (segment.codeShare) {
            <p>
              ┗ 实际乘坐 <img [src]="segment.operatingAirlineCode | airlineImg" alt="" />
              {{ segment.operatingAirlineName }}{{ segment.operatingFlightNo }}
            </p>
          }
        </ng-template>
      </app-int-flight-legs>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .brief {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 4px 8px;
      margin-bottom: 12px;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    b {
      flex: auto; // Long names take a line of their own.
      color: var(--mvr-text);
      font-size: 15px;
      font-weight: 600;
    }
    img {
      width: 14px;
      height: 14px;
      vertical-align: -2px;
    }
    p {
      flex-basis: 100%;
      margin: 4px 0 0;
    }
  `,
})
export class IntFlightDetailPreviewComponent {
  readonly flight = input<IntFlightOffer>();
  /**
   * Passed on to the trip tag together with isRoundTrip; neither affects the flight details. The
   * list modal passes the offer's position here, so 0 is the first chosen flight.
   */
  readonly tripIndex = input(0);
  readonly isRoundTrip = input(false);

  /**
   * The "?." covers a missing flight only. An offer must therefore have at least one segment,
   * since the departure is read from segments[0] without a check.
   */
  protected readonly departure = computed(() => this.flight()?.route.segments[0].departure);
  /**
   * For PVG to ICN and then ICN to NRT this is the arrival at NRT, taken from the second segment.
   */
  protected readonly arrival = computed(() => this.flight()?.route.segments.at(-1)?.arrival);
}
