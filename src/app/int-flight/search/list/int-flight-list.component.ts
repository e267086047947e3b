/*
 * Lays out the result page of one trip: a notice about sold-out cabin classes, a header with the
 * tax checkbox, and the rows. It keeps no state of its own. The rows, status and message come from
 * `IntFlightListService`, and retries, taps on an offer and changes of the checkbox go back to it.
 * The header stays visible while loading, so it doesn't jump when results arrive, but disappears
 * for other error statuses.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { ResultRowsComponent } from '@app/shared/ui/result-rows/result-rows.component';
import { IntFlightItemComponent } from './int-flight-item.component';
import { IntFlightListService } from './int-flight-list.service';
import { getTripArrival, getTripDeparture } from './trip-context';

/** The list of flight offers for one trip. Shows a loading or error status if there is none. */
@Component({
  selector: 'app-int-flight-list',
  imports: [AsyncPipe, DictValuePipe, IntFlightItemComponent, IonCheckbox, ResultRowsComponent],
  template: `
    @if (list.saleOutBunkTypes().length) {
      <p>
        @for (code of list.saleOutBunkTypes(); track code) {
          <span>{{ $first ? '' : ',' }}{{ code | dictValue: 'IntFlightBunkType' | async }}</span>
        }
        <span>售罄</span>
      </p>
    }
    @if (!list.errorStatus() || list.errorStatus() === 'loading') {
      <div class="head">
        <span>{{ clocks()?.departureDateTag }}</span>
        <span>总时长</span>
        <span>{{ clocks()?.arrivalDateTag }}</span>
        <ion-checkbox
          labelPlacement="end"
          justify="start"
          [checked]="list.hasTax()"
          (ionChange)="list.hasTax.set($event.detail.checked)"
        >
          含税价
        </ion-checkbox>
      </div>
    }
    <app-result-rows
      [items]="list.sortedItems()"
      [errorStatus]="list.errorStatus()"
      [message]="list.message()"
      (retry)="list.retry()"
    >
      <ng-template let-flight>
        <app-int-flight-item [flight]="flight" [hasTax]="list.hasTax()" (choose)="list.select($event)" />
      </ng-template>
    </app-result-rows>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
    }
    app-result-rows {
      flex: 1;
      min-height: 0;
    }
    p {
      margin: 0;
      padding: 8px 12px;
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 12px;
    }
    .head {
      display: grid;
      grid-template-columns: 1fr 1fr 1fr minmax(max-content, 92px);
      gap: 6px;
      align-items: center;
      height: 44px;
      padding: 0 24px;
      background: var(--mvr-card);
      color: var(--mvr-text-2);
      font-size: 12px;
      white-space: nowrap;
    }
    .head > :nth-child(2) {
      text-align: center;
    }
    .head > :nth-child(3) {
      text-align: end;
    }
    ion-checkbox {
      --size: 16px;
      height: 44px;
      justify-self: end;
      font-size: 13px;
    }
  `,
})
export class IntFlightListComponent {
  /**
   * This component doesn't provide the service, and the service isn't provided in root. An
   * ancestor or the route must provide it, and the other parts of the page must inject the same
   * instance to see the same search.
   */
  protected readonly list = inject(IntFlightListService);

  /** Labels over the departure and arrival times. They say whether a time is Beijing time or local time. */
  protected readonly clocks = computed(() => {
    // Undefined until the stored search has been loaded. `clocks` is then undefined too, and the
    // template shows empty labels through `?.`.
    const data = this.list.pageData();
    // A missing country code counts as abroad. For a trip from CN to JP the labels are "北京时间" on
    // the left and "当地时间" on the right.
    const clockOf = (country?: string) => (country === 'CN' ? '北京时间' : '当地时间');
    return (
      data && {
        departureDateTag: clockOf(getTripDeparture(data).countryCode),
        arrivalDateTag: clockOf(getTripArrival(data).countryCode),
      }
    );
  });
}
