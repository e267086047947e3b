import { Injectable, inject } from '@angular/core';
import { LoadingController } from '@app/core/feedback/overlay-controllers';
import type { LoadingOptions } from '@ionic/angular';
import { type Observable, concatMap, defer, finalize, switchMap } from 'rxjs';
import { LatestOverlay } from './latest-overlay';
import { mayBeLeft } from './top-window';

/** The look of a cover that only waits for something to read: the way back leaves the page. */
export const forReading: LoadingOptions = { htmlAttributes: { [mayBeLeft]: '' } };

@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly controller = inject(LoadingController);
  private readonly latest = new LatestOverlay();
  private slow?: ReturnType<typeof setTimeout>;

  /** Replaces an open overlay; stays until it is closed, unless the options name a duration. */
  show(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    clearTimeout(this.slow);
    return this.latest.open(async () => {
      await this.closeTop();
      return this.controller.create({ mode: 'ios', ...options });
    });
  }

  /** For the next of several requests: what covers the page already goes on doing so. */
  async stay(options: LoadingOptions): Promise<void> {
    if (!(await this.controller.getTop())) await this.show(options);
  }

  /**
   * For what is mostly quick: a window that only flashes up costs more than it tells. Till then the page takes taps,
   * so the caller sees to it that a second one does nothing.
   */
  showIfSlow(options: LoadingOptions): void {
    void this.dismiss();
    this.slow = setTimeout(() => void this.show(options), 300);
  }

  showLoading(message?: string, duration = 60_000): Promise<HTMLIonLoadingElement> {
    clearTimeout(this.slow);
    return this.latest.open(() => this.controller.create({ message, duration }));
  }

  /** Covers the page while a request runs. It is free again before the answer comes, so that a window may follow. */
  cover<T>(message: string, request$: Observable<T>, options?: LoadingOptions): Observable<T> {
    return defer(() => {
      let overlay: HTMLIonLoadingElement | undefined;
      return defer(async () => (overlay = await this.show({ message, ...options }))).pipe(
        switchMap(() => request$),
        concatMap(async answer => {
          await overlay?.dismiss();
          return answer;
        }),
        // By then another request may have covered the page: only one's own overlay goes.
        finalize(() => void (overlay ?? this).dismiss()),
      );
    });
  }

  async dismiss(): Promise<void> {
    clearTimeout(this.slow);
    this.latest.cancel();
    await this.closeTop();
  }

  private async closeTop(): Promise<void> {
    await (await this.controller.getTop())?.dismiss();
  }
}
