/*
 * Shows the history of points page by page. The `PagedList` keeps the position in the list, and
 * `pagedQuery` turns each reply into rows and the request for the next page. The first search
 * starts with the component.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { pagedQuery } from '../../paged-query';
import type { PagingRecord } from '../../paging-records';
import { PointsHttpService } from '../points-http.service';
import type { PointsHistoryRecord } from '../points-records';

/** The history of the user's points. */
@Component({
  selector: 'page-point',
  imports: [
    FormatDatePipe,
    IonButton,
    IonButtons,
    IonContent,
    PagedListComponent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './point.page.html',
  styleUrl: './point.page.scss',
})
export class PointPage {
  private readonly http = inject(PointsHttpService);
  private readonly router = inject(RouterService);

  /**
   * If there are 3 pages, the reply for page 2 leads to a request for page 3. The reply for page 3
   * has no `next`, which marks the end of the list.
   */
  protected readonly records = new PagedList<PointsHistoryRecord, PagingRecord>(
    pagedQuery(paging => this.http.queryPointsHistoryRecord(paging)),
  );

  constructor() {
    this.records.search();
  }

  protected openRules(): void {
    // The path must match the route of the rules page in `PointModule`.
    void this.router.push('rule');
  }
}
