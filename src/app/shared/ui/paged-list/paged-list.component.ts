import { Component, booleanAttribute, computed, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { AppError } from '@app/core/http/app-error';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { PullUpLoadingComponent } from '../pull-up-loading/pull-up-loading.component';
import { PagedList } from './paged-list';

type ListState = Pick<
  PagedList<unknown>,
  'status' | 'error' | 'hasMore' | 'complete' | 'loadMore' | 'refresh'
>;

/** Draws every state of a paged list around the rows that the page puts inside. */
@Component({
  selector: 'app-paged-list',
  imports: [ErrorStatusComponent, IonSkeletonText, PullUpLoadingComponent],
  template: `
    <ng-content />
    @switch (list().status()) {
      @case ('rows') {
        <app-pull-up-loading
          [hasMore]="list().hasMore()"
          [complete]="list().complete()"
          (load)="list().loadMore()"
        />
      }
      @case ('loading') {
        <div role="status" aria-label="正在加载">
          @for (row of skeletons; track row) {
            <div class="skeleton">
              <ion-skeleton-text animated style="width: 40%" />
              <ion-skeleton-text animated style="width: 75%" />
            </div>
          }
        </div>
      }
      @case ('failed') {
        <app-error-status [identity]="failure()" showRetry (retry)="list().refresh()" />
      }
      @case ('empty') {
        @if (empty(); as key) {
          <app-error-status [identity]="key" [serviceNumberVisible]="serviceNumberVisible()" />
        }
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .skeleton {
      margin: 0 var(--mvr-gap) 8px;
      padding: 16px;
      border-radius: var(--mvr-radius);
      background: var(--mvr-card);
    }
    ion-skeleton-text {
      height: 14px;
      margin: 6px 0;
    }
  `,
})
export class PagedListComponent {
  readonly list = input.required<ListState>();
  /** Key of the placeholder for a list without rows; without it nothing is drawn. */
  readonly empty = input<string>();
  readonly serviceNumberVisible = input(false, { transform: booleanAttribute });

  protected readonly skeletons = [1, 2, 3, 4];
  protected readonly failure = computed(() => {
    const error = this.list().error();
    return error instanceof AppError ? error.errorStatus : 'system_error';
  });
}
