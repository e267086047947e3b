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
import { isSignIn, isTab, withoutQuery } from './paths';

type Target = Parameters<NavController['navigateBack']>[0];
type NavigationOptions = NonNullable<Parameters<NavController['navigateBack']>[1]>;

/**
 * Goes back through the browser's own history where the page is in it. The framework would add the page
 * once more, and the back button of the browser would then lead forward again, into the page just closed.
 */
@Injectable()
export class HistoryNavController extends NavController {
  private readonly angularRouter = inject(Router);
  private readonly urls = inject(UrlSerializer);
  private readonly browser = inject(Location);
  /** The addresses by their places in the browser's history. */
  private readonly visits = visitsBelow(this.browser);
  private place = currentPlace(this.browser) ?? 0;
  /** The browser takes a moment to move, and whoever moved on meanwhile would start from the wrong place. */
  private departure?: Promise<boolean>;

  /** The browser has slid the page away by itself, under the finger of who swipes. */
  private hasSlid = false;

  constructor() {
    super(inject(Platform), inject(Location), inject(UrlSerializer), inject(Router));
    this.visits[this.place] = this.browser.path() || '/';
    addEventListener('popstate', event => (this.hasSlid = event.hasUAVisualTransition), { capture: true });
    this.angularRouter.events.subscribe(event => {
      if (event instanceof NavigationStart) this.placeNewEntry(event);
      if (event instanceof NavigationEnd || event instanceof NavigationSkipped)
        this.note(this.angularRouter.url);
      // The router returns to the page that refused to be left, and would drop whatever sets out meanwhile.
      if (event instanceof NavigationCancel && this.isReturning(event)) void this.watchDeparture();
    });
  }

  override async navigateForward(url: Target, options?: NavigationOptions): Promise<boolean> {
    if (this.departure) await this.departure;
    return super.navigateForward(url, options);
  }

  override async navigateBack(url: Target, options: NavigationOptions = {}): Promise<boolean> {
    if (this.departure) await this.departure;
    if (typeof url !== 'string') return super.navigateBack(url, options);
    const address = this.urlOf(url, options);
    const steps = this.stepsTo(visit => visit === address || withoutQuery(visit) === address);
    if (steps && (await this.goBack(steps))) {
      this.setDirection('back', options.animated, options.animationDirection, options.animation);
      return this.arrival();
    }
    // A page that was not visited, such as a new order after a change, takes the place of what it ends.
    const stepsToAbove = this.stepsTo(visit => withoutQuery(address).startsWith(`${withoutQuery(visit)}/`));
    if (steps === undefined && stepsToAbove) await this.goBack(stepsToAbove);
    const replaceUrl = options.replaceUrl || (steps ?? stepsToAbove) === undefined;
    const arrival = super.navigateBack(url, { ...options, replaceUrl });
    // What this navigation cuts short has taken its direction along: the page that is left would stay behind.
    this.setDirection('back', options.animated, options.animationDirection, options.animation);
    return arrival;
  }

  /** What a first page replaces can't be gone back to either: a finished booking would be sent again. */
  override async navigateRoot(url: Target, options: NavigationOptions = {}): Promise<boolean> {
    if (this.departure) await this.departure;
    const steps = options.replaceUrl ? 0 : this.stepsToFirst(isSignIn(`${url}`));
    const first = this.visits[this.here - steps];
    if (steps) await this.goBack(steps);
    // Neither the bare address that the app was opened with nor the sign-in is a place to go back to.
    const replaceUrl =
      options.replaceUrl || !this.angularRouter.navigated || isSignIn(`${url}`) || isSignIn(first ?? '');
    const arrival = super.navigateRoot(url, { ...options, replaceUrl });
    // Here, too, the pages behind would stay.
    this.setDirection('root', options.animated, options.animationDirection, options.animation);
    return arrival;
  }

  /** Called by the page stack as it takes up a page. */
  override consumeTransition(): ReturnType<NavController['consumeTransition']> {
    const navigation = this.angularRouter.currentNavigation();
    const transition = super.consumeTransition();
    // The tabs below belong to their user: the next one would find them as they were left.
    const isLeftByUser = isSignIn(this.angularRouter.url) && !isSignIn(this.visits[this.place] ?? '');
    if (isLeftByUser) return { ...transition, direction: 'root' };
    if (navigation?.trigger !== 'popstate') return transition;
    // The stack would take a step in the browser's history for a replaced page and drop the one below.
    navigation.extras.replaceUrl = false;
    // The framework takes the second of two steps forward for one back, and would drop all pages below.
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
    // A new entry ends the way forward.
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

  /** Ends as the router sets out for that page, which the caller may still change. A browser may refuse to move. */
  private goBack(steps: number): Promise<boolean> {
    const departure = this.watchDeparture();
    this.browser.historyGo(-steps);
    return departure;
  }

  private async watchDeparture(): Promise<boolean> {
    const departure = firstValueFrom(
      this.angularRouter.events.pipe(
        filter(event => event instanceof NavigationStart || event instanceof NavigationSkipped),
        map(() => true),
        timeout({ first: 1000, with: () => of(false) }),
      ),
    );
    this.departure = departure;
    const hasLeft = await departure;
    if (this.departure === departure) this.departure = undefined;
    return hasLeft;
  }

  private async arrival(): Promise<boolean> {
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

  /** To the tab that the user came from. There is none below the page of a link, nor any for the next user. */
  private stepsToFirst(isForNextUser: boolean): number {
    return (isForNextUser ? undefined : this.stepsTo(isTab)) ?? this.here - this.lowest;
  }

  /** Unknown where the page is not behind, or so far that the browser has forgotten it. */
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
