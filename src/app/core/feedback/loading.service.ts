import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { LoadingController } from '@app/core/feedback/overlay-controllers';
import type { LoadingOptions } from '@ionic/angular';
import { type Observable, concatMap, defer, finalize, from, switchMap } from 'rxjs';
import { getLogger } from '../logging/logger';
import { LatestOverlay } from './latest-overlay';
import { allowsBack, onBackButton } from './top-window';

/**
 * Options for a loading overlay under which "back" still leaves the page. Use them while data is loading, but
 * not while an order is being sent.
 */
export const backAllowed: LoadingOptions = { htmlAttributes: { [allowsBack]: '' } };

/** After this time, `coverNavigation` stops waiting for the next page. */
const longestWayMs = 30_000;

const isOpen = (overlay?: HTMLIonLoadingElement): boolean =>
  !!overlay && (overlay as { presented?: boolean }).presented !== false;

/** State of a running call of `coverNavigation`. */
interface PendingNavigation {
  cover?: HTMLIonLoadingElement;
  /** True if the caller shows its own message when the next page can't be loaded. */
  readonly skipReloadOffer: boolean;
}

@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly controller = inject(LoadingController);
  private readonly router = inject(Router);
  private readonly logger = getLogger('LoadingService');
  private readonly latest = new LatestOverlay();
  private slow?: ReturnType<typeof setTimeout>;
  private pendingNavigation?: PendingNavigation;

  /**
   * True if the app must not offer a reload when the next page can't be loaded. The caller of
   * `coverNavigation` then shows its own message.
   */
  get skipsReloadOffer(): boolean {
    return !!this.pendingNavigation?.skipReloadOffer;
  }

  /** Shows a loading overlay in place of an open one. It stays until it is closed or its `duration` ends. */
  show(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    clearTimeout(this.slow);
    return this.latest.open(async () => {
      const replaced = await this.topOverlay();
      const overlay = await this.controller.create({ mode: 'ios', ...options });
      // Close the old overlay only now: the page must not flicker between the two.
      await replaced?.dismiss();
      return overlay;
    });
  }

  /**
   * Shows a loading overlay, unless one is open. If several requests follow each other, the first one calls
   * `show` and the others call this, so that the overlay doesn't flicker. Returns the open overlay.
   */
  async showUnlessOpen(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    return (await this.topOverlay()) ?? this.show(options);
  }

  /**
   * Calls `way`, which opens the page that follows an order, a payment or a refund. Returns whether the page
   * has opened. Until then a loading overlay covers the form, so that the user can't send it again. If the
   * page can't be loaded, the app offers to reload, or with `skipReloadOffer` the caller shows its own
   * message.
   */
  async coverNavigation(way: () => Promise<boolean>, skipReloadOffer = false): Promise<boolean> {
    // If `coverNavigation` is already running, its overlay covers this navigation, too.
    if (this.pendingNavigation) return way();
    const mine: PendingNavigation = (this.pendingNavigation = { skipReloadOffer });
    // Block "back" until the next page has opened. The overlay alone isn't enough: it shows a moment later,
    // and another window may close it.
    const releaseBack = onBackButton({ host: document.body, isOpen: () => true, goBack: () => undefined });
    const covered = this.coverFor(mine).catch(error => this.logger.warn('coverNavigation', error));
    let timeout: ReturnType<typeof setTimeout> | undefined;
    const tooLate = new Promise<false>(done => {
      timeout = setTimeout(() => {
        // The next page hasn't opened within 30 seconds. With `skipReloadOffer`, the caller now shows an
        // error message. Then stop loading the page, or it would open later and replace the message. Without
        // `skipReloadOffer`, the page may still open.
        if (skipReloadOffer) this.router.currentNavigation()?.abort();
        done(false);
      }, longestWayMs);
    });
    try {
      return await Promise.race([way(), tooLate]);
    } finally {
      clearTimeout(timeout);
      releaseBack();
      this.pendingNavigation = undefined;
      void covered.then(() => mine.cover?.dismiss());
    }
  }

  /**
   * Shows a loading overlay if a request takes longer than 300 ms. For a faster request, the overlay would
   * only flash up. During the 300 ms, the user can still tap the button again: the caller must ignore that
   * tap.
   */
  showIfSlow(options: LoadingOptions): void {
    void this.dismiss();
    this.slow = setTimeout(() => void this.show(options), 300);
  }

  /** Shows a loading overlay beside an open one. With a `duration` of 0, it stays until it is closed. */
  showLoading(message?: string, duration = 60_000): Promise<HTMLIonLoadingElement> {
    clearTimeout(this.slow);
    return this.latest.open(() => this.controller.create({ message, duration }));
  }

  /**
   * Covers the page while a request runs. The overlay closes before the response is emitted. With
   * `backAllowed`, the request is sent at once, otherwise only when the overlay blocks taps.
   */
  cover<T>(message: string, request$: Observable<T>, options?: LoadingOptions): Observable<T> {
    return defer(() => {
      let overlay: HTMLIonLoadingElement | undefined;
      let isClosed = false;
      const opened = this.show({ message, ...options }).then(shown => (overlay = shown));
      const close = async () => {
        if (isClosed) return;
        isClosed = true;
        // `overlay` is undefined while Ionic still creates it. `this.dismiss` then discards it.
        await (overlay ?? this).dismiss();
      };
      const isOnlyLoading = allowsBack in (options?.htmlAttributes ?? {});
      // Data can load without an overlay, too. The user has already seen why it didn't open.
      if (isOnlyLoading) opened.catch(error => this.logger.warn('cover', error));
      return (isOnlyLoading ? request$ : from(opened).pipe(switchMap(() => request$))).pipe(
        concatMap(async answer => {
          await close();
          return answer;
        }),
        finalize(() => void close()),
      );
    });
  }

  async dismiss(): Promise<void> {
    clearTimeout(this.slow);
    this.latest.cancel();
    await (await this.topOverlay())?.dismiss();
  }

  /** The open overlay, except the one of `coverNavigation`: only that method closes it. */
  private async topOverlay(): Promise<HTMLIonLoadingElement | undefined> {
    const top = await this.controller.getTop();
    return top === this.pendingNavigation?.cover ? undefined : top;
  }

  private async coverFor(navigation: PendingNavigation): Promise<void> {
    clearTimeout(this.slow);
    const top = await this.controller.getTop();
    if (top && isOpen(top) && !top.hasAttribute(allowsBack)) {
      navigation.cover = top;
      return;
    }
    const cover = await this.controller.create({
      mode: 'ios',
      message: '请稍候...',
      // The overlay blocks taps at once, but becomes visible only after 300 ms.
      cssClass: 'mvr-patient',
    });
    if (this.pendingNavigation !== navigation) return cover.remove();
    navigation.cover = cover;
    await cover.present();
  }
}
