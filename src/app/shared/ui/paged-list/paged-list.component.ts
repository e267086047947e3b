import { Component, booleanAttribute, computed, input, untracked } from '@angular/core';
import { AppConstants } from '@app/core/constants';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { failureOf } from '../error-status/failure';
import { FoundCountComponent } from '../found-count/found-count.component';
import { PullUpLoadingComponent } from '../pull-up-loading/pull-up-loading.component';
import { SkeletonCardsComponent } from '../skeleton-cards/skeleton-cards.component';
import { PagedList } from './paged-list';

type ListState = Pick<
  PagedList<unknown>,
  | 'rows'
  | 'shownKeyword'
  | 'status'
  | 'error'
  | 'hasMore'
  | 'hasFailedFurther'
  | 'complete'
  | 'loadMore'
  | 'refresh'
>;

const notFoundCodes: readonly number[] = [ErrorCode.empty, ErrorCode.notFound];

/** Whether the gateway has answered that there are no rows. A response that can't be read has such a code, too. */
const isNotFound = (error: unknown): boolean =>
  error instanceof AppError && error.errorType !== ErrorType.unknown && notFoundCodes.includes(error.code);

/** Shows a `PagedList` with its loading, empty and error states. The page puts the rows inside. */
@Component({
  selector: 'app-paged-list',
  imports: [ErrorStatusComponent, FoundCountComponent, PullUpLoadingComponent, SkeletonCardsComponent],
  template: `
    <app-found-count [count]="found()?.count" [hasMore]="!!found()?.hasMore" />
    <ng-content />
    @switch (list().status()) {
      @case ('rows') {
        <app-pull-up-loading
          [hasMore]="list().hasMore()"
          [complete]="list().complete()"
          [hasFailed]="list().hasFailedFurther()"
          [fillsScreen]="!list().error()"
          [loadingText]="loadingText()"
          [endText]="endText()"
          (load)="list().loadMore()"
        />
      }
      @case ('loading') {
        <app-skeleton-cards [lines]="skeletonLines()" />
      }
      @case ('failed') {
        <app-error-status
          [identity]="failure().identity"
          [message]="failure().message"
          showRetry
          (retry)="list().refresh()"
        />
      }
      @case ('empty') {
        @if (empty(); as key) {
          <app-error-status [identity]="key" />
        }
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class PagedListComponent {
  readonly list = input.required<ListState>();
  /** The message for an empty list: a key of `StatusInfo`, such as "orderList". By default there is none. */
  readonly empty = input<string>();
  /** Whether the page also shows `empty` if the gateway answers with the error 404 or 902. */
  readonly notFoundIsEmpty = input(false, { transform: booleanAttribute });
  /** The number of lines in the grey cards that are shown while the list is loading. */
  readonly skeletonLines = input<2 | 4>(2);
  /** The texts below the rows: while the next page is loading, and after the last row. */
  readonly loadingText = input<string>(AppConstants.loadingMoreText);
  readonly endText = input<string>(AppConstants.loadingEndText);

  /** The number of results for screen readers. Updated for another keyword, but not when further pages load. */
  protected readonly found = computed(() => {
    const { status, rows, hasMore, shownKeyword } = this.list();
    shownKeyword();
    return status() === 'rows' ? untracked(() => ({ count: rows().length, hasMore: hasMore() })) : undefined;
  });
  protected readonly failure = computed((): ReturnType<typeof failureOf> => {
    const error = this.list().error();
    const empty = this.notFoundIsEmpty() && isNotFound(error) && this.empty();
    return empty ? { identity: empty } : failureOf(error);
  });
}
