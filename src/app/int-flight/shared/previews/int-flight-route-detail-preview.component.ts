/*
 * Shows one chosen offer in a sheet: a bar with date, places and flying time, then the flights,
 * then a button to pick another flight. The bar's values are computed from the segments of the
 * flight input, and the same segments go to app-int-flight-legs with a template for the facts. The
 * bar and the flights appear only once a flight is set, while the heading and the button are
 * always there. The button only signals through the change input and doesn't call close, so what
 * happens after the tap is up to the page that passed the object.
 */
import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { Subject } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { BunkNamePipe } from '@app/shared/format/pipes/bunk-name.pipe';
import { DurationFormatPipe } from '@app/shared/format/pipes/duration-format.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FormatDayPipe } from '@app/shared/format/pipes/format-day.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { IntFlightOffer } from '../../search-records';
import { IntFlightLegsComponent } from './int-flight-legs.component';

/** Modal with the details of the chosen outbound flight and a button to choose another one. */
@Component({
  selector: 'app-int-flight-route-detail-preview',
  imports: [
    AirlineImgPipe,
    BunkNamePipe,
    DurationFormatPipe,
    FormatDatePipe,
    FormatDayPipe,
    IntFlightLegsComponent,
    IonButton,
    SheetHeadComponent,
    ThrottleClickDirective,
  ],
  template: `
    <app-sheet-head text="去程航班详情" (leave)="close()" />
    @if (flight(); as offer) {
      <div class="bar">
        <span
          >{{ departure()?.date | formatDate: 'MM-DD' }} {{ departure()?.date | formatDay: today() }}</span
        >
        <b>{{ departure()?.cityName }} ⇀ {{ arrival()?.cityName }}</b>
        <span>总时长：{{ duration() | durationFormat }}</span>
      </div>
      <div class="legs" tabindex="0" role="region" aria-label="航段">
        <app-int-flight-legs [segments]="offer.route.segments">
          <ng-template let-segment>
            <span>{{ segment.duration | durationFormat }}</span>
            <span>{{ segment.bunkName || (segment.bunkType | bunkName) }}</span>
            <span>
              <img [src]="segment.marketingAirlineCode | airlineImg" alt="" />
              {{ segment.marketingAirlineName }}{{ segment.flightNo }}
            </span>
            @if (segment.aircraftType?.aircraftTypeName || segment.aircraftType?.planeType) {
              <span>
                {{ segment.aircraftType.aircraftTypeName }}
                @if (segment.aircraftType.planeType; as size) {
                  ({{ size[0] }})
                }
              </span>
            }
          </ng-template>
        </app-int-flight-legs>
      </div>
    }
    <div class="mvr-foot">
      <span class="mvr-grow">对航班不满意?</span>
      <ion-button fill="outline" (throttleClick)="change()?.next()">更换去程</ion-button>
    </div>
  `,
  styles: `
    .bar {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 4px 8px;
      padding: 10px 16px;
      background: var(--mvr-primary-soft);
      font-size: 13px;
      font-variant-numeric: tabular-nums;
    }
    b {
      flex: auto; // Long names take a line of their own.
      font-size: 15px;
      font-weight: 600;
    }
    .legs {
      overflow-y: auto;
      min-height: 30vh;
      max-height: 48vh;
      padding: 12px 16px;
    }
    img {
      width: 14px;
      height: 14px;
      vertical-align: -2px;
    }
    .mvr-foot {
      align-items: center;
      color: var(--mvr-text-2);
      font-size: 14px;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class IntFlightRouteDetailPreviewComponent {
  /**
   * May be undefined. The computed values below allow for that, and the template then leaves out
   * the bar and the flights.
   */
  readonly flight = input<IntFlightOffer>();
  /** Today's date at the departure airport. */
  readonly today = input<string>();
  /**
   * The page that opens the modal passes this object. The modal calls its `next` when the user taps the
   * button for choosing another outbound flight.
   */
  readonly change = input<Pick<Subject<void>, 'next'>>();

  protected readonly close = injectCloseWindow();
  /**
   * The common source of departure, arrival and duration. Falling back to an empty array lets them
   * work without a flight: both places are undefined and the duration is 0. With segments of 120
   * and 90 minutes, the duration is 210, however long the wait between them.
   */
  private readonly segments = computed(() => this.flight()?.route.segments ?? []);
  /**
   * The "?." is needed because the list can be empty, and the template repeats it when it reads
   * the date and the city name.
   */
  protected readonly departure = computed(() => this.segments()[0]?.departure);
  /**
   * For a direct flight, at(-1) finds the same segment that departure uses. With a change of
   * planes it finds the last one, so the bar names the final destination and not the place of the
   * change.
   */
  protected readonly arrival = computed(() => this.segments().at(-1)?.arrival);
  /** Flight time in minutes, without the waiting times between flights. */
  protected readonly duration = computed(() =>
    this.segments().reduce((sum, segment) => sum + segment.duration, 0),
  );
}
