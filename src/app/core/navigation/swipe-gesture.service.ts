import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { findBackHandler } from '../feedback/top-window';
import { RouterService } from './router.service';

type SwipeHandler = NonNullable<IonRouterOutlet['nativeEl']['swipeHandler']>;

/** Whoever swipes beside a row that shows its buttons wants them gone, not the page. */
function closeRow(page?: HTMLElement): boolean {
  const row = page?.querySelector<HTMLIonItemSlidingElement>('.item-sliding-active-slide');
  // Until then the row itself may be under the finger.
  if (row) addEventListener('touchend', () => setTimeout(() => row.close()), { once: true });
  return !!row;
}

const tell = (page: Element, ...events: string[]) =>
  events.forEach(event => page.dispatchEvent(new CustomEvent(event)));

/** Pages stand at once where the phone asks for less motion, but follow the finger that swipes them away. */
const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** The swipe from the left edge that goes back. */
@Injectable({ providedIn: 'root' })
export class SwipeGestureService {
  private readonly router = inject(Router);
  private readonly routerService = inject(RouterService);

  /** On the pages of the tabs, unless another stack is named. */
  setSwipeGestureEnabled(enabled: boolean, outlet = this.routerService.routerOutlet): void {
    if (!outlet) return;
    outlet.animated = !isMotionReduced();
    outlet.swipeGesture = enabled;
    // The framework has made a new one, which knows of no windows and no second thoughts.
    const handler = outlet.nativeEl.swipeHandler;
    if (handler) outlet.nativeEl.swipeHandler = this.withSecondThoughts(outlet, handler);
  }

  private withSecondThoughts(outlet: IonRouterOutlet, handler: SwipeHandler): SwipeHandler {
    const topPage = () => outlet.getLastRouteView(outlet.getActiveStackId())?.element;
    const canStart = () =>
      handler.canStart() && !this.router.currentNavigation() && !findBackHandler() && !closeRow(topPage());
    let swiped: HTMLElement | undefined;
    return {
      canStart,
      onStart: () => {
        // The finger has been down for a moment.
        if (!canStart()) return;
        swiped = topPage();
        outlet.animated = true;
        handler.onStart();
      },
      onEnd: isLeft => {
        outlet.animated = !isMotionReduced();
        const top = topPage();
        const shown = [...outlet.nativeEl.querySelectorAll(':scope > .ion-page:not(.ion-page-hidden)')];
        if (isLeft && swiped && top === shown.find(page => page !== swiped)) {
          // The browser has made the same step by itself, and its transition waits for this end: the page has gone.
          outlet['stackCtrl'].skipTransition = true;
          return;
        }
        // What has been opened meanwhile stays: the framework would take that for the page to leave.
        const isBack = isLeft && top === swiped;
        handler.onEnd(isBack);
        if (isBack || !swiped) return;
        swiped.style.display = '';
        // The pages have heard of a step back that nobody made.
        for (const page of shown) {
          if (page !== swiped && page !== top) tell(page, 'ionViewWillLeave', 'ionViewDidLeave');
        }
        if (top === swiped) tell(swiped, 'ionViewWillEnter', 'ionViewDidEnter');
      },
    };
  }
}
