import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { LoadingController } from '@app/core/feedback/overlay-controllers';
import type { LoadingOptions } from '@ionic/angular';
import { type Observable, concatMap, defer, finalize, switchMap } from 'rxjs';
import { getLogger } from '../logging/logger';
import { LatestOverlay } from './latest-overlay';
import { allowsBack, onBackButton } from './top-window';

/** The look of a cover that only waits for something to read: the way back leaves the page. */
export const backAllowed: LoadingOptions = { htmlAttributes: { [allowsBack]: '' } };

/** A page whose code takes longer than this is left to whoever waits for it. */
const longestWayMs = 30_000;

const isOpen = (overlay?: HTMLIonLoadingElement): boolean =>
  !!overlay && (overlay as { presented?: boolean }).presented !== false;

/** One way on, from something done to the page that follows. */
interface WayOn {
  cover?: HTMLIonLoadingElement;
  /** Whoever leads on tells what has been done, also when the page is lost. */
  readonly skipReloadOffer: boolean;
}

@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly controller = inject(LoadingController);
  private readonly router = inject(Router);
  private readonly logger = getLogger('LoadingService');
  private readonly latest = new LatestOverlay();
  private slow?: ReturnType<typeof setTimeout>;
  private way?: WayOn;

  /** Whether the user hears of a lost page from whoever has led there. */
  get skipsReloadOffer(): boolean {
    return !!this.way?.skipReloadOffer;
  }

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
    if (!(await this.topOfPage())) await this.show(options);
  }

  /**
   * Leads on from something done, such as an order or a payment. What covers the page stays, or a cover comes, until the
   * next page stands: a step back would lead to what has done it, and would do it again. `way` answers as the router
   * does, and so does this: whether the page has come. With `skipReloadOffer` the caller tells of the page that hasn't, in
   * place of the offer to load it again.
   */
  async coverNavigation(way: () => Promise<boolean>, skipReloadOffer = false): Promise<boolean> {
    // One way may lead on through another.
    if (this.way) return way();
    const mine: WayOn = (this.way = { skipReloadOffer });
    // Also before the cover shows, and where a window has closed it.
    const letGo = onBackButton({ host: document.body, isOpen: () => true, goBack: () => undefined });
    const covered = this.coverFor(mine).catch(error => this.logger.warn('coverNavigation', error));
    let timeout: ReturnType<typeof setTimeout> | undefined;
    const tooLate = new Promise<false>(done => {
      timeout = setTimeout(() => {
        // What the caller tells then leads on in another way. Without a word, the page may still come.
        if (skipReloadOffer) this.router.currentNavigation()?.abort();
        done(false);
      }, longestWayMs);
    });
    try {
      return await Promise.race([way(), tooLate]);
    } finally {
      clearTimeout(timeout);
      letGo();
      this.way = undefined;
      void covered.then(() => mine.cover?.dismiss());
    }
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
    await (await this.topOfPage())?.dismiss();
  }

  /** What covers the way on is closed by its end alone. */
  private async topOfPage(): Promise<HTMLIonLoadingElement | undefined> {
    const top = await this.controller.getTop();
    return top === this.way?.cover ? undefined : top;
  }

  private async coverFor(way: WayOn): Promise<void> {
    clearTimeout(this.slow);
    const top = await this.controller.getTop();
    if (top && isOpen(top) && !top.hasAttribute(allowsBack)) {
      way.cover = top;
      return;
    }
    const cover = await this.controller.create({
      mode: 'ios',
      message: '请稍候...',
      // Most pages are there at once: till then it holds the taps, and isn't seen.
      cssClass: 'mvr-patient',
      animated: false,
    });
    if (this.way !== way) return cover.remove();
    way.cover = cover;
    await cover.present();
  }
}
