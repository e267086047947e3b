/*
 * Shows the flight that is to be changed, takes a new day from the date picker and opens the
 * flight list with a search built from both. The parameters of the change come from the record
 * under the key `selectDate`. Control runs in a fixed order: the calendar button appears only once
 * that record has produced a flight, and the search button stays disabled until a day is set.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { FlightDatePickerService } from '../../shared/flight-date-picker.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OperationRecords } from '../../shared/operation-records';
import type { FlightOperationParams } from '../../shared/order-records';
import { AfterSalesRequestService } from '../../shared/after-sales-request.service';
import { searchForChange } from '../after-sales/change-search';
import { FlightOperationService } from '../after-sales/flight-operation.service';

/** Asks for the new date of a ticket change. */
@Component({
  selector: 'app-select-date',
  imports: [IonButton, IonContent, IonFooter, FormatDatePipe, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="选择改签日期" />
    <ion-content>
      @if (flight(); as flight) {
        <dl class="mvr-card mvr-facts">
          <dt>原行程</dt>
          <dd>{{ flight.departureCityName }}-{{ flight.arrivalCityName }}</dd>
          <dt>原时间</dt>
          <dd>{{ flight.departureDateTime | formatDate }}</dd>
          <dt>原航班</dt>
          <dd>{{ flight.airlineName }}{{ flight.flightNo }}</dd>
        </dl>
        <button type="button" class="mvr-card mvr-between mvr-plain-button" (throttleClick)="openCalendar()">
          选择新时间
          @if (day(); as day) {
            <b>{{ day | formatDate: 'YYYY-MM-DD ddd' }}</b>
          } @else {
            <span>请选择出发时间</span>
          }
          <img src="assets/icon/common/right-arrow.png" alt="" />
        </button>
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button [disabled]="!day()" (throttleClick)="next()">查询</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    dl {
      margin-bottom: 0;
    }
    button {
      width: calc(100% - 2 * var(--mvr-gap));
      background: var(--mvr-card);
      font-size: 15px;
    }
    b,
    span {
      margin-inline-start: auto;
    }
    span {
      color: var(--mvr-text-2);
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
  providers: [FlightOperationService, AfterSalesRequestService],
})
export class SelectDatePage {
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly datePicker = inject(FlightDatePickerService);
  /**
   * Provided by the component itself, so each instance of the page gets its own service.
   */
  private readonly operations = inject(FlightOperationService);
  /**
   * `toSignal` subscribes here and gives undefined until the record arrives.
   */
  private readonly params = toSignal(
    new OperationRecords().get<FlightOperationParams>(this.urlsAndKeys.operationKeys.selectDate),
  );

  /**
   * Only the first segment of the first route is shown. The `?.` covers a record that has not
   * arrived; one that has must hold at least one route with one segment.
   */
  protected readonly flight = computed(() => this.params()?.routes[0].segments[0]);
  /** The new travel date, as "YYYY-MM-DD". */
  protected readonly day = signal<string | undefined>(undefined);

  protected async openCalendar(): Promise<void> {
    // The picker gets the day chosen so far, undefined at first. An empty result leaves that day
    // as it is.
    const day = await this.datePicker.pick(this.day());
    if (day) this.day.set(day);
  }

  protected next(): void {
    // Both assertions hold because a day can be set only through the calendar button, which needs
    // the loaded record.
    const search = searchForChange(this.params()!, this.day()!);
    void this.operations.open(this.urlsAndKeys.searchKeys.change, search, 'list');
  }
}
