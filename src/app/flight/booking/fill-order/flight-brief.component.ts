/*
 * Shows the departure, cabin, adult fare and taxes of one flight, and reacts to two kinds of taps.
 * The first button is stretched over the whole component by its `::after` element, so that a tap
 * on the prices also emits `preview`. The button for the fare rules is positioned, too, and comes
 * later in the template: it therefore lies on top and gets its own taps. The parent has to show
 * the details, while the rules open from here through a service.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { sumOfYuan } from '@app/shared/format/money';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FareRulesModalService } from '../../shared/fare-rules-modal.service';
import { adultTaxOf } from '../../shared/fees';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { TripTagComponent } from '../../shared/flight-view/trip-tag.component';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** A chosen flight at the top of the booking form. A tap emits `preview`, and the page shows the details. */
@Component({
  selector: 'app-flight-brief',
  imports: [YuanPipe, FormatDatePipe, ThrottleClickDirective, TripTagComponent],
  template: `
    @if (flight().flightInfo; as info) {
      <button class="mvr-plain-button card" type="button" (throttleClick)="preview.emit(flight())">
        <app-trip-tag [index]="index()" [isRoundTrip]="isRoundTrip()" [title]="title()" />
        <span class="mvr-grow">
          <b>{{ info.departure.dateTime | formatDate: 'MM-DD ddd HH:mm' }}</b>
          {{ flight().bunk.bunkName }}/{{ flight().bunk.bunkCode }}
        </span>
        <img src="assets/icon/common/right-arrow.png" alt="查看航班详情" />
      </button>
      <div class="mvr-between">
        <span>
          成人票
          <span class="mvr-price">{{ flight().bunk.adultPrice?.factBunkPrice | yuan }}</span>
          机建燃油 {{ taxes() | yuan }}
        </span>
        <button class="mvr-plain-button rules" type="button" (throttleClick)="showRules()">
          退改签规则/行李额
        </button>
      </div>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      padding: 0 16px;
      background: var(--mvr-card);
      color: var(--mvr-text-2);
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    .card {
      display: flex;
      align-items: center;
      gap: 8px;
      width: 100%;
      padding: 0;
    }
    /* A tap on the prices opens the details, too. */
    .card::after {
      position: absolute;
      inset: 0;
      content: '';
    }
    b {
      margin-inline-end: 6px;
      color: var(--mvr-text);
      font-size: 15px;
      font-weight: 600;
    }
    img {
      width: 16px;
      height: 16px;
    }
    .mvr-between {
      margin-top: -8px;
      line-height: 1.3;
      word-break: keep-all;
    }
    .rules {
      position: relative;
      flex: none;
      padding: 0;
      color: var(--mvr-primary-text);
    }
  `,
})
export class FlightBriefComponent {
  readonly flight = input.required<FlightRouteInfo>();
  /**
   * Goes to the trip tag only; `showRules` makes its own title.
   */
  readonly title = input<string>();
  /**
   * 0 is the outbound flight. `showRules` treats other values as the return flight.
   */
  readonly index = input(0);
  readonly isRoundTrip = input(false);
  readonly preview = output<FlightRouteInfo>();

  private readonly rulesModal = inject(FareRulesModalService);
  /**
   * An adult's airport fee and oil fee in one amount, shown beside the fare and not included in
   * it: fees of 50 and 20 yuan appear as 70.
   */
  protected readonly taxes = computed(() => {
    const { airportFee, oilFee } = adultTaxOf(this.flight());
    return sumOfYuan(airportFee, oilFee);
  });

  protected showRules(): void {
    // Index 0 is falsy and gives 去程 (outbound), index 1 gives 返程 (return). A single flight with
    // the default index is therefore titled 去程.
    const title = this.index() ? '返程' : '去程';
    // `void` drops the result: nothing here waits for the modal.
    void this.rulesModal.showForTrip(this.flight(), { isRoundTrip: this.isRoundTrip(), title });
  }
}
