import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { findBackHandler } from '../feedback/top-window';
import { RouterService } from './router.service';

type SwipeHandler = NonNullable<IonRouterOutlet['nativeEl']['swipeHandler']>;

/**
 * Hides the buttons of a list row that were shown by an earlier swipe, unless the user touches one of them.
 * Returns whether there was such a row.
 */
function closeRow({ target }: Event): boolean {
  const row = document.querySelector<HTMLIonItemSlidingElement>(
    '.item-sliding-active-slide:not(.item-sliding-closing)',
  );
  if (!(target as Element).closest?.('ion-item-option')) void row?.close();
  return !!row;
}

/**
 * Whether a finger can move this element to the right: a strip that isn't at its beginning, or an element that
 * handles every drag itself, such as a map or a button that can be dragged away.
 */
const isMovable = (target: EventTarget): boolean =>
  target instanceof Element && (target.scrollLeft > 0 || getComputedStyle(target).touchAction === 'none');

const dispatchPageEvents = (page: Element, ...events: string[]) =>
  events.forEach(event => page.dispatchEvent(new CustomEvent(event)));

/** If the phone asks for less motion, pages open without animation, but still follow a swipe. */
const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** The swipe from the left edge of the screen, which goes back. */
@Injectable({ providedIn: 'root' })
export class SwipeGestureService {
  private readonly router = inject(Router);
  private readonly routerService = inject(RouterService);
  /** Whether the finger that has touched the screen last may go back. The mouse may not: it marks text. */
  private isFree = true;

  constructor() {
    const touch = (event: PointerEvent) => {
      this.isFree =
        !closeRow(event) &&
        event.pointerType !== 'mouse' &&
        event.isPrimary &&
        !event.composedPath().some(isMovable);
    };
    addEventListener('pointerdown', touch, { capture: true, passive: true });
  }

  /**
   * Enables or disables going back by a swipe, for all pages in `outlet`. By default, these are the pages of
   * all tabs.
   */
  setSwipeGestureEnabled(enabled: boolean, outlet = this.routerService.routerOutlet): void {
    if (!outlet) return;
    outlet.animated = !isMotionReduced();
    outlet.swipeGesture = enabled;
    // Wrap the handler that Ionic has just created for the swipe. Ionic's handler would go back even while an
    // alert or modal is open, and wouldn't send the pages any events after a cancelled swipe.
    const handler = outlet.nativeEl.swipeHandler;
    if (handler) outlet.nativeEl.swipeHandler = this.withSecondThoughts(outlet, handler);
  }

  private withSecondThoughts(outlet: IonRouterOutlet, handler: SwipeHandler): SwipeHandler {
    const topPage = () => outlet.getLastRouteView(outlet.getActiveStackId())?.element;
    const canStart = () =>
      this.isFree && handler.canStart() && !this.router.currentNavigation() && !findBackHandler();
    let swiped: HTMLElement | undefined;
    return {
      canStart,
      onStart: () => {
        // Check again: since the touch, a window or another page may have opened.
        if (!canStart()) return;
        swiped = topPage();
        outlet.animated = true;
        handler.onStart();
      },
      onEnd: shouldGoBack => {
        outlet.animated = !isMotionReduced();
        const top = topPage();
        const shown = [...outlet.nativeEl.querySelectorAll(':scope > .ion-page:not(.ion-page-hidden)')];
        if (shouldGoBack && swiped && top === shown.find(page => page !== swiped)) {
          // The browser's own swipe has already gone back, with an animation. Ionic must not animate the step
          // again.
          outlet['stackCtrl'].skipTransition = true;
          return;
        }
        // Go back only if the page on which the swipe started is still in front. If another page has opened
        // during the swipe, Ionic would close that one.
        const isBack = shouldGoBack && top === swiped;
        handler.onEnd(isBack);
        if (isBack || !swiped) return;
        swiped.style.display = '';
        // Ionic has sent the pages the events for going back. The user stays, so send the opposite events.
        for (const page of shown) {
          if (page !== swiped && page !== top)
            dispatchPageEvents(page, 'ionViewWillLeave', 'ionViewDidLeave');
        }
        if (top === swiped) dispatchPageEvents(swiped, 'ionViewWillEnter', 'ionViewDidEnter');
      },
    };
  }
}
