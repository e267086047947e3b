import { Component, effect, input, linkedSignal, output, signal, untracked, viewChild } from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { AppConstants } from '@app/core/constants';
import { InfiniteScrollUtils } from '@app/shared/format/infinite-scroll-utils';

/** The foot of a paged list: asks for the next page, and says when there is none. */
@Component({
  selector: 'app-pull-up-loading',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent],
  template: `
    <ion-infinite-scroll (ionInfinite)="loadMore()">
      <ion-infinite-scroll-content [loadingText]="text()" [loadingSpinner]="spinner()" />
    </ion-infinite-scroll>
  `,
})
export class PullUpLoadingComponent {
  readonly hasMore = input<boolean | null>(true);
  readonly complete = input<boolean | null>();
  readonly loadingText = input<string>(AppConstants.loadingMoreText);
  readonly loadingSpinner = input<IonInfiniteScrollContent['loadingSpinner']>();
  readonly load = output<void>();

  protected readonly text = linkedSignal(() => this.loadingText());
  protected readonly spinner = linkedSignal(() => this.loadingSpinner());
  private readonly isAtEnd = signal(false);
  private readonly scroll = viewChild(IonInfiniteScroll);

  constructor() {
    // Only the end of a page request changes the state; `hasMore` is read as it stands then.
    effect(() => {
      if (this.complete()) untracked(() => this.showState(this.hasMore() ?? true));
    });
  }

  protected loadMore(): void {
    // After a short first page the end has been reached before the list was ever scrolled.
    if (!this.isAtEnd()) this.load.emit();
  }

  private showState(hasMore: boolean): void {
    this.isAtEnd.set(!hasMore);
    this.text.set(hasMore ? AppConstants.loadingMoreText : AppConstants.loadingEndText);
    this.spinner.set(hasMore ? 'bubbles' : null);
    // At the end the pending load stays open, which keeps the text in view.
    if (hasMore) InfiniteScrollUtils.updateScrollState(this.scroll(), true);
  }
}
