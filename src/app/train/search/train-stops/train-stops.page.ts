import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import type { AppError } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ErrorStatusUtils } from '@app/shared/format/error-status-utils';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainSearchHttpService } from '@app/train/train-search-http.service';
import type { TrainStop, TrainStopQuery } from './train-stop-records';

/** Every stop of a train; the traveller's own stretch stands out. */
@Component({
  selector: 'app-train-stops',
  imports: [ErrorStatusComponent, IonContent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="stopQuery.trainNo + '经停站'" />
    <ion-content>
      @if (errorStatus(); as status) {
        <app-error-status [identity]="status" />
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
            @for (stop of list(); track $index) {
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
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('TrainStopsPage');

  protected readonly stopQuery = inject(ActivatedRoute).snapshot.queryParams as TrainStopQuery;
  protected readonly list = signal<readonly TrainStop[]>([]);
  protected readonly fromIndex = signal(0);
  protected readonly toIndex = signal(0);
  protected readonly errorStatus = signal<string | undefined>(undefined);

  constructor() {
    this.query();
  }

  protected getStayTimeSapn({ stayTimeSpan }: TrainStop): string {
    return stayTimeSpan === '----' ? stayTimeSpan : `${stayTimeSpan}分钟`;
  }

  private query(): void {
    this.http
      .searchStops({ trainNo: this.stopQuery.trainNo })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: stops => this.processQueryResult(stops ?? []),
        error: (error: AppError) => {
          this.handleError(error.code);
          BusinessErrorHandler.handleError(error, 'query', this.logger);
        },
      });
  }

  private processQueryResult(stops: readonly TrainStop[]): void {
    const { fromStation, toStation } = this.stopQuery;
    this.errorStatus.set(stops.length ? undefined : 'stationList');
    this.list.set(stops);
    this.fromIndex.set(stops.findIndex(stop => stop.stationCode === fromStation));
    this.toIndex.set(stops.findIndex(stop => stop.stationCode === toStation));
  }

  private handleError(code: number): void {
    this.errorStatus.set(ErrorStatusUtils.getErrorStatusByCode(code, 'stationList'));
  }
}
