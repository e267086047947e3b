import {
  Component,
  ElementRef,
  afterRenderEffect,
  effect,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { AppConstants } from '@app/core/constants';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { InfiniteScrollUtils } from '@app/shared/format/infinite-scroll-utils';

/**
 * Placed at the end of a paged list. Requests the next page shortly before the user reaches the end, and
 * shows a text after the last one.
 */
@Component({
  selector: 'app-pull-up-loading',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent, ThrottleClickDirective],
  template: `
    @if (hasFailed() || isRetrying()) {
      <button type="button" class="mvr-plain-button" [disabled]="isRetrying()" (throttleClick)="retry()">
        {{ isRetrying() ? loadingText() : '加载失败，点击重试' }}
      </button>
    }
    <ion-infinite-scroll
      threshold="300px"
      (ionInfinite)="loadMore()"
      [style.display]="hasFailed() || isRetrying() ? 'none' : null"
    >
      <ion-infinite-scroll-content [loadingText]="text()" [loadingSpinner]="spinner()" />
    </ion-infinite-scroll>
  `,
  styles: `
    button {
      width: 100%;
      color: var(--mvr-primary-text);
      font-size: 14px;
      text-align: center;

      &:disabled {
        color: var(--mvr-text-2);
      }
    }
  `,
})
export class PullUpLoadingComponent {
  readonly hasMore = input<boolean | null>(true);
  readonly complete = input<boolean | null>();
  /**
   * Whether the next page failed to load. It is then requested again only if the user taps the retry button.
   */
  readonly hasFailed = input(false);
  /**
   * Whether to request further pages while the rows don't fill the screen, because the user can't scroll then.
   * Must be false after a failed request, which would otherwise be repeated without end.
   */
  readonly fillsScreen = input(false);
  readonly loadingText = input<string>(AppConstants.loadingMoreText);
  readonly endText = input<string>(AppConstants.loadingEndText);
  readonly loadingSpinner = input<IonInfiniteScrollContent['loadingSpinner']>();
  readonly load = output<void>();

  protected readonly text = linkedSignal(() => this.loadingText());
  protected readonly spinner = linkedSignal(() => this.loadingSpinner());
  protected readonly isRetrying = signal(false);
  private readonly isAtEnd = signal(false);
  private readonly scroll = viewChild(IonInfiniteScroll);
  private readonly end = viewChild.required<IonInfiniteScroll, ElementRef<HTMLElement>>(IonInfiniteScroll, {
    read: ElementRef,
  });

  constructor() {
    // Updates the texts only when a request has ended. While a list refreshes silently, `complete` stays true,
    // and only `hasMore` may change.
    effect(() => {
      const hasMore = this.hasMore() ?? true;
      if (this.complete()) untracked(() => this.showState(hasMore));
    });
    afterRenderEffect(onCleanup => {
      if (!this.fillsScreen() || !this.complete() || !this.hasMore()) return;
      // An observer reports only changes, but a new one reports at once whether the end is visible. So each
      // loaded page gets its own.
      const observer = new IntersectionObserver(entries => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) this.load.emit();
      });
      observer.observe(this.end().nativeElement);
      onCleanup(() => observer.disconnect());
    });
  }

  protected retry(): void {
    this.isRetrying.set(true);
    this.load.emit();
  }

  protected loadMore(): void {
    // If the list is shorter than the screen, Ionic calls this without a scroll, even if all rows have
    // loaded.
    if (!this.isAtEnd() && !this.hasFailed()) this.load.emit();
  }

  private showState(hasMore: boolean): void {
    this.isRetrying.set(false);
    this.isAtEnd.set(!hasMore);
    this.text.set(hasMore ? this.loadingText() : this.endText());
    this.spinner.set(hasMore ? 'bubbles' : null);
    // Ionic shows the text below the rows until `updateScrollState` reports the end of loading. There is no
    // such call after the last page, so that `endText` stays visible.
    if (hasMore) InfiniteScrollUtils.updateScrollState(this.scroll(), true);
  }
}
