/*
 * Puts the booked flight and its replacement into one common form, so that a single template block
 * can draw both. The inputs come in different shapes, an order segment and a search result, and
 * `sides` converts the second with `segmentOf`. Headings are always visible, while facts, prices
 * and the rules button appear only when unfolded.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { sumOfYuan } from '@app/shared/format/money';
import { FareRulesModalService } from '../../shared/fare-rules-modal.service';
import type { BunkPrice, FlightRouteInfo } from '../../shared/flight-records';
import { FlightFactsComponent } from '../../shared/flight-view/flight-facts.component';
import { FlightHeadingComponent } from '../../shared/flight-view/flight-heading.component';
import { segmentOf } from '../../shared/flight-view/segments';
import type { FlightOrderSegment } from '../../shared/order-records';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** Shows the flight that the user has booked, and the new one to which it is changed. */
@Component({
  selector: 'app-flight-change-route-brief',
  imports: [YuanPipe, FlightFactsComponent, FlightHeadingComponent, ThrottleClickDirective],
  template: `
    <h2 class="mvr-between">
      航班信息
      <button
        class="mvr-plain-button mvr-fold"
        type="button"
        [attr.aria-expanded]="isOpen()"
        (click)="isOpen.set(!isOpen())"
      >
        {{ isOpen() ? '收起' : '展开' }}
      </button>
    </h2>
    @for (side of sides(); track side.title) {
      <section>
        <app-flight-heading [segment]="side.segment" [title]="side.title" [index]="$index" />
        @if (isOpen()) {
          <app-flight-facts durationBetween [segment]="side.segment" [stops]="side.stops" />
          <p>
            成人票
            <span class="mvr-price">{{ side.segment.bunkPrice?.factBunkPrice | yuan }}</span>
            机建燃油 {{ taxesOf(side.segment.bunkPrice) | yuan }}
          </p>
          @if (side.trip; as trip) {
            <button
              class="mvr-plain-button rules"
              type="button"
              (throttleClick)="rulesModal.showForTrip(trip)"
            >
              退改签规则/行李额
            </button>
          }
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 0 16px 12px;
      font-size: 13px;
    }
    button {
      padding: 0;
    }
    .rules {
      color: var(--mvr-primary-text);
    }
    section + section {
      margin-top: 12px;
    }
    app-flight-facts {
      margin-top: 8px;
    }
    p {
      margin: 8px 0 0;
      color: var(--mvr-text-2);
    }
  `,
})
export class FlightChangeRouteBriefComponent {
  /**
   * Both inputs are optional, and a flight that is missing simply gets no section.
   */
  readonly segment = input<FlightOrderSegment>();
  readonly flight = input<FlightRouteInfo>();

  /**
   * One switch for both sections, so the two flights unfold together. It starts folded.
   */
  protected readonly isOpen = signal(false);
  protected readonly rulesModal = inject(FareRulesModalService);
  /**
   * Holds no, one or two entries, with the booked flight first. If only the new flight is given,
   * it becomes the first entry and its heading gets index 0. The template tracks entries by title,
   * so the titles must stay different.
   */
  protected readonly sides = computed(() => {
    const segment = this.segment();
    const trip = this.flight();
    // `trip` is undefined for the booked flight, which hides its rules button. For the new flight,
    // `stops` is an empty list if the flight reports none and null if it does, so the facts
    // component can tell the two cases apart.
    return [
      ...(segment ? [{ title: '原定航班', segment, stops: segment.stopInfo, trip: undefined }] : []),
      ...(trip?.flightInfo
        ? [
            {
              title: '改签航班',
              segment: segmentOf(trip.flightInfo, trip.bunk),
              stops: trip.flightInfo.stops ? null : [],
              trip,
            },
          ]
        : []),
    ];
  });

  /**
   * Adds the airport fee and the fuel fee, so 50 and 20 give 70. The fare isn't included, because
   * the template shows it separately. Without a price, both arguments are undefined.
   */
  protected taxesOf(price: BunkPrice | undefined): number {
    return sumOfYuan(price?.airportFee, price?.oilFee);
  }
}
