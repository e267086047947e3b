/*
 * Lists the feedback that the user has sent, page by page, and opens a sheet on a tap. `PagedList`
 * holds the rows and gets them through `pagedQuery`, which wraps the HTTP call. The first search
 * starts with the page; pulling down empties the list and searches anew.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { pagedQuery } from '../../paged-query';
import type { PagingRecord } from '../../paging-records';
import { FeedbackCardComponent } from '../feedback-card.component';
import { FeedbackSheetQueryHttpService } from '../feedback-sheet-query-http.service';
import type { FeedbackSheet } from '../records';

/** The list of the user's earlier feedback. */
@Component({
  selector: 'app-feedback-list',
  imports: [
    FeedbackCardComponent,
    IonContent,
    PagedListComponent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="历史反馈" />
    <ion-content>
      <ion-refresher (pulled)="refresh()" />
      <app-paged-list [list]="sheets" empty="empty">
        @for (sheet of sheets.rows(); track sheet.id) {
          <app-feedback-card [sheet]="sheet" (throttleClick)="open(sheet)" />
        }
      </app-paged-list>
    </ion-content>
  `,
})
export class FeedbackListPage {
  private readonly http = inject(FeedbackSheetQueryHttpService);
  private readonly router = inject(RouterService);

  /**
   * The arrow function keeps `this.http` bound and passes on the paging record that `pagedQuery`
   * supplies for each request.
   */
  protected readonly sheets = new PagedList<FeedbackSheet, PagingRecord>(
    pagedQuery(paging => this.http.query(paging)),
  );

  constructor() {
    this.sheets.search();
  }

  protected refresh(): void {
    // Drops the rows loaded so far before the new search starts, so that old and new rows don't
    // mix.
    this.sheets.clear();
    this.sheets.search();
  }

  /**
   * Passes on the id alone. The detail page fetches the sheet again, so it doesn't depend on the
   * rows of this list.
   */
  protected open({ id }: FeedbackSheet): void {
    void this.router.push(`detail/${id}`);
  }
}
