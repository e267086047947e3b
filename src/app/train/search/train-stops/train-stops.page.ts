/*
 * Reads the train and the two stations from the URL, loads the stops once when the page is created
 * and shows them as a table. `LoadedRecord` holds the list and its status. The positions of the
 * traveller's stations are computed from that list, so the marks appear together with the rows.
 */
import { Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainSearchHttpService } from '@app/train/train-search-http.service';
import type { TrainStop, TrainStopQuery } from './train-stop-records';

/** Title of the page. A forged link could put any text into `trainNo`, so only train numbers are shown. */
const titleOf = (trainNo: string) => (/^[A-Z]?\d{1,5}$/i.test(trainNo) ? trainNo : '') + '经停站';

/** The page with all stops of a train. It marks those on the traveller's own trip. */
@Component({
  selector: 'app-train-stops',
  imports: [ErrorStatusComponent, IonContent, LoadedRecordComponent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="title" />
    <ion-content>
      @if (stops.status() !== 'shown') {
        <app-loaded-record [record]="stops" />
      } @else if (!stops.value()!.length) {
        <app-error-status identity="stationList" />
      } @else {
        <table class="mvr-card">
          <thead>
            <tr>
              <th scope="col">车站名称</th>
              <th scope="col">到达</th>
              <th scope="col">出发</th>
              <th scope="col">停留</th>
            </tr>
          </thead>
          <tbody>
            @for (stop of stops.value(); track $index) {
              <tr [class.travelled]="fromIndex() <= $index && $index <= toIndex()">
                <th scope="row">{{ stop.station }}</th>
                <td [class.mine]="$index === toIndex()">{{ stop.arrivalTime }}</td>
                <td [class.mine]="$index === fromIndex()">{{ stop.departureTime }}</td>
                <td>{{ getStayTimeSapn(stop) }}</td>
              </tr>
            }
          </tbody>
        </table>
      }
    </ion-content>
  `,
  styleUrl: './train-stops.page.scss',
})
export class TrainStopsPage {
  private readonly http = inject(TrainSearchHttpService);
  /**
   * The cast checks nothing: the values come from the URL and can be missing or hold any text. The
   * snapshot is read once, before the fields below that use it.
   */
  private readonly stopQuery = inject(ActivatedRoute).snapshot.queryParams as TrainStopQuery;

  protected readonly title = titleOf(this.stopQuery.trainNo);
  /**
   * A missing list becomes an empty one, so the template can read its length and shows the message
   * for no stations instead of a table.
   */
  protected readonly stops = new LoadedRecord<readonly TrainStop[]>(() =>
    this.http.searchStops({ trainNo: this.stopQuery.trainNo }).pipe(map(stops => stops ?? [])),
  );
  /**
   * Both indexes are -1 until the list has loaded, and also if the code isn't in it. For the stops
   * A, B, C, D and a trip from B to C they are 1 and 2, so the rows B and C are marked. If only
   * the start is unknown, -1 lies before each row and the marks run from the first stop to the end
   * of the trip.
   */
  protected readonly fromIndex = computed(() => this.indexOf(this.stopQuery.fromStation));
  /**
   * If the end is unknown, no row index is as low as -1, so no row is marked.
   */
  protected readonly toIndex = computed(() => this.indexOf(this.stopQuery.toStation));

  constructor() {
    this.stops.load();
  }

  protected getStayTimeSapn({ stayTimeSpan }: TrainStop): string {
    // `Number` accepts both 2 and "2", which give "2分钟". A missing value or "----" becomes NaN,
    // which is falsy like 0, so the placeholder is shown.
    return Number(stayTimeSpan) ? `${stayTimeSpan}分钟` : '----';
  }

  private indexOf(code?: string): number {
    // Takes the first match if a station code occurs more than once in the list.
    return (this.stops.value() ?? []).findIndex(({ stationCode }) => stationCode === code);
  }
}
