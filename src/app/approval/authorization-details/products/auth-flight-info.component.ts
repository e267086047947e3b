/*
 * Shows the flights of an authorisation sheet as a summary followed by one trip card for each
 * segment. Everything derives from the order input through computed signals, so a new order
 * updates the whole view. Without a flight or segments the list is empty and nothing is drawn. A
 * segment's price note appears only if factBunkPrice is neither missing nor zero, and the other
 * fees in it fall back to 0.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { discountText } from '@app/shared/format/flight/flight-labels';
import { StopsInfoPipe } from '@app/shared/format/pipes/stops-info.pipe';
import type { AuthorizeSheet } from '../../records';
import { OrderSummaryComponent } from './order-summary.component';
import { TripCardComponent } from '@app/shared/ui/trip-card/trip-card.component';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** The flights of an order that needs an authorisation. */
@Component({
  selector: 'app-auth-flight-info',
  imports: [YuanPipe, AsyncPipe, OrderSummaryComponent, StopsInfoPipe, TripCardComponent],
  template: `
    @if (segments()[0]; as first) {
      <app-order-summary
        [amount]="flight()?.ticketBo?.feeInfo?.paymentAmount"
        [line]="firstFlight()"
        [bookedAt]="flight()?.orderPlaceTime"
        [orderNo]="order().bigOrderNo"
      >
        {{ first.departureCityName }}
        <img
          width="28"
          height="10"
          style="object-fit: contain"
          [src]="'assets/icon/flight/flight-' + (isRoundTrip() ? 'round' : 'single') + '-route.png'"
          [alt]="isRoundTrip() ? '往返' : '至'"
        />
        {{ first.arrivalCityName }}
      </app-order-summary>
    }
    @for (segment of segments(); track $index) {
      <app-trip-card
        durationLabel="耗时"
        [from]="(segment.departureAirportName ?? '') + (segment.departureTerminal ?? '')"
        [to]="(segment.arrivalAirportName ?? '') + (segment.arrivalTerminal ?? '')"
        [departure]="segment.departureDateTime"
        [arrival]="segment.arrivalDateTime"
      >
        <span>{{ segment.stopInfo | stopsInfo | async }}</span>
        <img width="72" height="16" src="assets/imgs/flight/plane.svg" alt="" />
        @if (segment.displayBunkPrice?.factBunkPrice && segment.displayBunkPrice; as price) {
          <footer class="mvr-note">
            机票 {{ price.factBunkPrice | yuan }} 基建 {{ price.airportFee || 0 | yuan }} 燃油
            {{ price.oilFee || 0 | yuan }} 保险 {{ price.insuranceFeePerTicket || 0 | yuan }} 服务
            {{ price.serviceFee || 0 | yuan }}
          </footer>
        }
      </app-trip-card>
    }
  `,
  styles: `
    footer {
      margin-top: 12px;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
      text-align: center;
    }
  `,
})
export class AuthFlightInfoComponent {
  readonly order = input.required<AuthorizeSheet>();

  protected readonly flight = computed(() => this.order().flightBo);
  protected readonly segments = computed(() => this.flight()?.segments ?? []);
  /**
   * Exactly two segments select the round-trip picture and its text 往返. Any other number selects
   * the single one.
   */
  protected readonly isRoundTrip = computed(() => this.segments().length === 2);
  /**
   * Needs at least one segment, because it destructures the first. The template keeps to this by
   * reading it only inside the check for segments()[0], and a computed signal does not run before
   * it is read. The parts are joined with " | ", and a missing plane type leaves its place empty,
   * so the cabin is still the fourth part.
   */
  protected readonly firstFlight = computed(() => {
    const { airlineName, flightNo, planeType, bunkPrice } = this.segments()[0];
    const cabin = `${bunkPrice?.bunkName ?? ''} ${discountText(bunkPrice?.discount)}`;
    return [airlineName, flightNo, planeType ?? '', cabin].join(' | ');
  });
}
