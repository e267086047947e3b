/*
 * Renders one flight offer as a row and hands the offer back to the parent when the row is tapped.
 * The template reads signals that derive from the `flight` input, so a row that scrolling reuses
 * for another offer updates by itself and keeps nothing of the previous one. Times and airports
 * come from the two ends of the route, while the airline and plane come from `checkRouteInfo`.
 * `hasTax` only switches the price and its label, and the parent holds that choice for all rows.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { checkRouteInfo } from '@app/flight/shared/int-route-info';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { bunkName } from '@app/shared/format/flight/flight-labels';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { BunkSeatPipe } from '@app/shared/format/pipes/bunk-seat.pipe';
import { StayDurationPipe } from '@app/shared/format/pipes/stay-duration.pipe';
import { TotalDurationPipe } from '@app/shared/format/pipes/total-duration.pipe';
import { PlainYuanPipe, YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { PlaneTypePipe } from '@app/shared/resources/plane-type.pipe';
import type { IntFlightOffer } from '../../search-records';
import { remainSeatsOf } from '../bunk-list/next-page-context';
import { isDirect } from './list-filters';
import { totalOf } from './sorting';

/** A flight offer in the list. All rows have the same height, and scrolling reuses them for other offers. */
@Component({
  selector: 'app-int-flight-item',
  imports: [
    AcrossDaysPipe,
    AirlineImgPipe,
    AsyncPipe,
    BunkSeatPipe,
    PlainYuanPipe,
    PlaneTypePipe,
    StayDurationPipe,
    ThrottleClickDirective,
    TotalDurationPipe,
    YuanPipe,
  ],
  template: `
    <div class="row" (throttleClick)="choose.emit(flight())">
      <div class="times">
        <span class="time">{{ ends().departure.time }}</span>
        <span class="way">
          <span>{{ flight() | totalDuration }}</span>
          <span class="line" [class.broken]="!isDirect()"></span>
          <span [class.stops]="!isDirect()">
            {{ isDirect() ? '直飞' : '经停 ' + (flight() | stayDuration) }}
          </span>
        </span>
        <span class="time">
          {{ ends().arrival.time }}
          @let days = ends().departure.date | acrossDays: ends().arrival.date;
          <sup [hidden]="days < 1">+{{ days }}</sup>
        </span>
      </div>
      <div class="places">
        <span class="place">
          <span class="mvr-ellipsis">{{ ends().departure.airportName }}</span>
          <small>{{ ends().departure.terminal }}</small>
        </span>
        <span class="place">
          <span class="mvr-ellipsis">{{ ends().arrival.airportName }}</span>
          <small>{{ ends().arrival.terminal }}</small>
        </span>
      </div>
      <span class="price"
        ><small>￥</small>{{ (hasTax() ? total() : flight().price.adultPrice.ticketFee) | plainYuan }}</span
      >
      <span class="cabin">{{
        hasTax() ? '含税' : '税费' + (flight().price.adultPrice.taxFee || 0 | yuan)
      }}</span>
      <div class="plane">
        <i [style.background-image]="'url(' + (info().airlineCode | airlineImg) + ')'"></i>
        <span class="mvr-ellipsis">
          @let plane = info().planeType ?? '' | planeType | async;
          {{ info().airlineName }} {{ info().flightNo }}{{ plane ? ' | ' + plane : ''
          }}{{ cabins() ? ' | ' + cabins() : '' }}
        </span>
        <b>{{ seats() | bunkSeat: 9 }}</b>
      </div>
    </div>
  `,
  styleUrl: '../../../flight/search/flight-list-item/flight-list-item.component.scss',
})
export class IntFlightItemComponent {
  readonly flight = input.required<IntFlightOffer>();
  /**
   * If true, the row shows `total()` and the label "含税". If false, it shows the adult ticket fee
   * and names the tax beside it, with 0 for a missing tax fee.
   */
  readonly hasTax = input(false);
  /**
   * Emits the whole offer, not an id, so the receiver needs no lookup in a list that may have been
   * sorted or filtered since.
   */
  readonly choose = output<IntFlightOffer>();

  private readonly segments = computed(() => this.flight().route.segments);
  /**
   * The ends of the whole route: departure of the first flight, arrival of the last. For
   * PVG–HKG–NRT that gives PVG and NRT, and HKG isn't shown. The route must have at least one
   * segment, otherwise reading `departure` throws.
   */
  protected readonly ends = computed(() => ({
    departure: this.segments()[0].departure,
    arrival: this.segments()[this.segments().length - 1].arrival,
  }));
  protected readonly info = computed(() => checkRouteInfo(this.flight().route));
  protected readonly total = computed(() => totalOf(this.flight()));
  /**
   * Inside the arrow function, `isDirect` is the function imported from `list-filters`, not this
   * field, which would need `this.`. The row and the "direct only" filter therefore follow the
   * same rule: one segment without stops.
   */
  protected readonly isDirect = computed(() => isDirect(this.flight()));
  protected readonly seats = computed(() => remainSeatsOf(this.flight()));
  /**
   * Names of the cabin classes: one name if all flights have the same class, otherwise one for each flight.
   */
  protected readonly cabins = computed(() => {
    const names = this.segments().map(({ bunkType }) => bunkName(bunkType));
    // Compares names, not codes, so two codes with the same name count as one class. If the names
    // differ, repeats stay in flight order: three flights with classes A, B, A give "A+B+A".
    return new Set(names).size > 1 ? names.join('+') : names[0];
  });
}
