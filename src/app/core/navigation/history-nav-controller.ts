import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  NavigationStart,
  Router,
  UrlSerializer,
} from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { filter, firstValueFrom, map, of, timeout } from 'rxjs';
import { currentPlace, keepVisitsBelow, markPlace, restoredPlace, visitsBelow } from './history-place';
import { isAuthPage, isTab, withoutQuery } from './paths';

type Target = Parameters<NavController['navigateBack']>[0];
type NavigationOptions = NonNullable<Parameters<NavController['navigateBack']>[1]>;

/**
 * Goes back through the browser's own history if the target page is in it. Ionic would add that page as a new
 * entry, and the browser's back button would then open the page that was just closed.
 *
 * "Going back" in docs/screens.md says in which order the browser, Angular and Ionic report a step, and which
 * file acts first.
 */
@Injectable()
export class HistoryNavController extends NavController {
  private readonly angularRouter = inject(Router);
  private readonly urls = inject(UrlSerializer);
  private readonly browser = inject(Location);
  /** URLs by their position in the browser's history. */
  private readonly visits = visitsBelow(this.browser);
  private place = currentPlace(this.browser) ?? 0;
  /**
   * Resolves when the browser has gone back. Undefined if it isn't going back. Other navigations wait for
   * this, or they would start from the wrong page.
   */
  private backStep?: Promise<boolean>;

  /**
   * Whether the browser has animated the last step itself, as after a swipe. The app must not animate it
   * again.
   */
  private hasSlid = false;

  constructor() {
    super(inject(Platform), inject(Location), inject(UrlSerializer), inject(Router));
    this.visits[this.place] = this.browser.path() || '/';
    addEventListener('popstate', event => (this.hasSlid = event.hasUAVisualTransition), { capture: true });
    this.angularRouter.events.subscribe(event => {
      if (event instanceof NavigationStart) this.placeNewEntry(event);
      if (event instanceof NavigationEnd || event instanceof NavigationSkipped)
        this.note(this.angularRouter.url);
      // If the user goes back but the page refuses to close, the router returns to the page. Other
      // navigations must wait until it has done so.
      if (event instanceof NavigationCancel && this.isReturning(event)) void this.watchBackStep();
    });
  }

  override async navigateForward(url: Target, options?: NavigationOptions): Promise<boolean> {
    if (this.backStep) await this.backStep;
    return super.navigateForward(url, options);
  }

  override async navigateBack(url: Target, options: NavigationOptions = {}): Promise<boolean> {
    if (this.backStep) await this.backStep;
    if (typeof url !== 'string') return super.navigateBack(url, options);
    const address = this.urlOf(url, options);
    const steps = this.stepsTo(visit => visit === address || withoutQuery(visit) === address);
    if (steps && (await this.goBack(steps))) {
      this.setDirection('back', options.animated, options.animationDirection, options.animation);
      return this.navigationResult();
    }
    // The page may not be in the history. Then go back to its parent page, and open it from there.
    const stepsToAbove = this.stepsTo(visit => withoutQuery(address).startsWith(`${withoutQuery(visit)}/`));
    if (steps === undefined && stepsToAbove) await this.goBack(stepsToAbove);
    const replaceUrl = options.replaceUrl || (steps ?? stepsToAbove) === undefined;
    const navigationResult = super.navigateBack(url, { ...options, replaceUrl });
    // After `goBack`, the router is still opening the earlier page. The line above cancels that, and Ionic
    // then forgets the direction "back", with which it removes the page that the user leaves. Set it again.
    this.setDirection('back', options.animated, options.animationDirection, options.animation);
    return navigationResult;
  }

  /**
   * Opens a page in place of all open pages, and also removes these from the browser's history: going back to
   * them could send a finished booking again.
   */
  override async navigateRoot(url: Target, options: NavigationOptions = {}): Promise<boolean> {
    if (this.backStep) await this.backStep;
    const steps = options.replaceUrl ? 0 : this.stepsToFirst(isAuthPage(`${url}`));
    const first = this.visits[this.here - steps];
    if (steps) await this.goBack(steps);
    // Neither the app's start address nor the sign-in page may stay in the history.
    const replaceUrl =
      options.replaceUrl || !this.angularRouter.navigated || isAuthPage(`${url}`) || isAuthPage(first ?? '');
    const navigationResult = super.navigateRoot(url, { ...options, replaceUrl });
    // After `goBack`, the router is still opening the earlier page. The line above cancels that, and Ionic
    // then forgets the direction "root", with which it removes all open pages. So set it again.
    this.setDirection('root', options.animated, options.animationDirection, options.animation);
    return navigationResult;
  }

  /**
   * Returns the direction and the animation with which the next page opens. Ionic's page stack calls this.
   */
  override consumeTransition(): ReturnType<NavController['consumeTransition']> {
    const navigation = this.angularRouter.currentNavigation();
    const transition = super.consumeTransition();
    // After signing out, remove all pages of the tabs: the next user must not see them.
    const opensAuthPage = isAuthPage(this.angularRouter.url) && !isAuthPage(this.visits[this.place] ?? '');
    if (opensAuthPage) return { ...transition, direction: 'root' };
    if (navigation?.trigger !== 'popstate') return transition;
    // When the user goes back or forward in the browser, the router sets `replaceUrl`. Ionic's page stack
    // would then remove the page that the user comes from.
    navigation.extras.replaceUrl = false;
    // If the user taps the browser's forward button twice, Ionic mistakes the second step for a step back.
    // Ionic would then remove the pages that the user has come from.
    const steps = this.here - this.place;
    const direction = steps > 0 ? 'forward' : 'back';
    if (steps && transition.direction !== 'root' && transition.direction !== direction) {
      Object.assign(transition, { direction, animation: direction });
    }
    if (this.hasSlid) transition.animation = undefined;
    return transition;
  }

  private placeNewEntry(event: NavigationStart): void {
    if (event.navigationTrigger === 'popstate' && restoredPlace(event) === undefined) {
      markPlace(this.browser, this.place + 1, event.id);
      this.keepVisits(this.place + 1);
    }
  }

  private note(url: string): void {
    const place = this.here;
    // A new entry removes all later entries from the browser's history.
    if (place === this.place + 1 && this.visits[place] !== url) this.visits.length = place;
    visitsBelow(this.browser).forEach((visit, index) => (this.visits[index] ??= visit));
    this.visits[place] = url;
    this.place = place;
    this.keepVisits(place);
  }

  private keepVisits(place: number): void {
    const below = Array.from(this.visits.slice(0, place), visit => withoutQuery(visit ?? ''));
    keepVisitsBelow(this.browser, below);
  }

  private isReturning({ code }: NavigationCancel): boolean {
    const isRefused =
      code !== NavigationCancellationCode.Redirect &&
      code !== NavigationCancellationCode.SupersededByNewNavigation;
    return isRefused && this.angularRouter.currentNavigation()?.trigger === 'popstate';
  }

  /**
   * Goes back in the browser's history. Resolves when the router starts to open the earlier page: the caller
   * can then still open another page instead. Resolves with false if the browser doesn't go back.
   */
  private goBack(steps: number): Promise<boolean> {
    const backStep = this.watchBackStep();
    this.browser.historyGo(-steps);
    return backStep;
  }

  private async watchBackStep(): Promise<boolean> {
    const backStep = firstValueFrom(
      this.angularRouter.events.pipe(
        filter(event => event instanceof NavigationStart || event instanceof NavigationSkipped),
        map(() => true),
        timeout({ first: 1000, with: () => of(false) }),
      ),
    );
    this.backStep = backStep;
    const hasLeft = await backStep;
    if (this.backStep === backStep) this.backStep = undefined;
    return hasLeft;
  }

  private async navigationResult(): Promise<boolean> {
    const end = await firstValueFrom(
      this.angularRouter.events.pipe(
        filter(
          event =>
            event instanceof NavigationEnd ||
            event instanceof NavigationError ||
            event instanceof NavigationSkipped ||
            (event instanceof NavigationCancel && event.code !== NavigationCancellationCode.Redirect),
        ),
      ),
    );
    return end instanceof NavigationEnd;
  }

  private urlOf(url: string, { queryParams, fragment }: NavigationOptions): string {
    const tree = this.urls.parse(url);
    if (queryParams) tree.queryParams = queryParams;
    if (fragment) tree.fragment = fragment;
    return this.urls.serialize(tree);
  }

  /**
   * Number of steps back to the nearest main page of a tab, such as "/tabs/mine". If the history has none, or
   * if the sign-in page opens for the next user: number of steps back to the first entry of the history.
   */
  private stepsToFirst(isForNextUser: boolean): number {
    return (isForNextUser ? undefined : this.stepsTo(isTab)) ?? this.here - this.lowest;
  }

  /** Number of steps back to a page. Undefined if the browser's history doesn't contain it (any more). */
  private stepsTo(isWanted: (url: string) => boolean): number | undefined {
    const { here } = this;
    const target = this.visits.map((url, index) => index <= here && !!url && isWanted(url)).lastIndexOf(true);
    return target < this.lowest ? undefined : here - target;
  }

  private get here(): number {
    return currentPlace(this.browser) ?? this.place;
  }

  private get lowest(): number {
    const known = this.visits.findIndex(visit => !!visit);
    return Math.max(known, this.visits.length - history.length);
  }
}
