import { Component, computed, input } from '@angular/core';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { failureOf } from '@app/shared/ui/error-status/failure';
import type { PagedList } from '@app/shared/ui/paged-list/paged-list';
import { PullUpLoadingComponent } from '@app/shared/ui/pull-up-loading/pull-up-loading.component';
import { SkeletonCardsComponent } from '@app/shared/ui/skeleton-cards/skeleton-cards.component';
import type { OrderListItem } from '../records';

const emptyCodes: readonly number[] = [ErrorCode.empty, ErrorCode.notFound];

/** Whether the gateway has answered that there are no orders. A response that can't be read has such a code, too. */
const meansEmpty = (error: unknown): boolean =>
  error instanceof AppError && error.errorType !== ErrorType.unknown && emptyCodes.includes(error.code);

/**
 * The end of an order list, which loads more orders when the user reaches it. If the list has no orders,
 * shows why: they are loading, there are none, or the request has failed.
 */
@Component({
  selector: 'app-order-list-state',
  imports: [ErrorStatusComponent, PullUpLoadingComponent, SkeletonCardsComponent],
  template: `
    @switch (list().status()) {
      @case ('rows') {
        <app-pull-up-loading
          [hasMore]="list().hasMore()"
          [complete]="list().complete()"
          [hasFailed]="list().hasFailedFurther()"
          [fillsScreen]="!list().error()"
          (load)="list().loadMore()"
        />
      }
      @case ('loading') {
        <app-skeleton-cards [lines]="['50%', '65%', '55%', '20%']" />
      }
      @case ('empty') {
        <app-error-status [identity]="empty()" />
      }
      @case ('failed') {
        <app-error-status
          [identity]="failure().identity"
          [message]="failure().message"
          showRetry
          (retry)="list().refresh()"
        />
      }
    }
  `,
  styles: `
    app-skeleton-cards {
      margin-top: 12px;
    }
  `,
})
export class OrderListStateComponent {
  readonly list = input.required<PagedList<OrderListItem, unknown[]>>();
  /** The message for an empty list: a key of `StatusInfo`. */
  readonly empty = input('list_empty');

  protected readonly failure = computed(() => {
    const error = this.list().error();
    return meansEmpty(error) ? { identity: this.empty(), message: undefined } : failureOf(error);
  });
}
